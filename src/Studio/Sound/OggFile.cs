using OggVorbisEncoder;

namespace Solvira.Studio.Sound;

/// <summary>Packs sound as players get it.</summary>
internal static class OggFile
{
    /// <summary>The encoder swallows so many samples at the start.</summary>
    private const int Lead = 1024;

    private const int Block = 4096;

    private const int MostParts = 8, ShortestPart = 5 * Clip.Rate;

    /// <summary>Between its steps of quality the encoder spoils what has one side.</summary>
    private const float Quality = .5f;

    /// <summary>The encoder's qualities share tables, which are filled whenever one of them begins.</summary>
    private static readonly Lock Beginning = new();

    /// <summary>Encodes a moment of noise: for the first sound of a program the encoder has to fill its tables and to be compiled.</summary>
    public static void Prepare()
    {
        using var noise = new Clip(Clip.Rate / 5);
        var chance = new Chance(0);
        foreach (ref float sample in noise.Left)
            sample = (float)chance.Either();
        Pack(noise, "");
    }

    /// <summary>
    /// The encoder gets silence around a sound, where it may lose or add what it likes, and the stream ends on the exact sample.
    /// </summary>
    public static byte[] Pack(Clip clip, string title)
    {
        var file = new MemoryStream();
        var stream = new OggStream((int)(Chance.Number(title) & int.MaxValue)); // The same content gives the same bytes.
        VorbisInfo info;
        lock (Beginning)
        {
            info = VorbisInfo.InitVariableBitRate(clip.Sides, Clip.Rate, Quality);
            stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
            stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
            stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        }

        Write(stream, file, true);
        foreach (OggPacket packet in Encode(info, clip))
        {
            stream.PacketIn(packet);
            Write(stream, file, false);
        }

        Write(stream, file, true);
        return file.ToArray();
    }

    /// <summary>
    /// Long music is encoded in several parts at a time, each of which goes on until it cuts the wave into the same blocks as a
    /// later one. There the stream passes over; blocks overlap, so nothing is heard of it.
    /// </summary>
    private static IEnumerable<OggPacket> Encode(VorbisInfo info, Clip clip)
    {
        int length = clip.Length, count = Math.Clamp(length / ShortestPart, 1, MostParts), step = length / count / Block * Block;
        Part[] parts = Enumerable.Range(0, count).ToArray().SelectAtOnce(number =>
        {
            var part = new Part(info, clip, number * step);
            part.GoOn(packet => packet.GranulePosition >= (number + 1) * step);
            return part;
        });
        var doors = new Dictionary<(int, int), (int Part, int Packet)>();
        foreach (var (part, packet, shape) in parts.Index().SelectMany(part => part.Item.Doors.Select(door => (part.Index, door.Packet, door.Shape))))
            doors[shape] = (part, packet);
        Parallel.For(0, count, number => parts[number].GoOn(packet => packet.GranulePosition >= length || Leads(packet, number, out _)));

        for (int part = 0, at = 0; ; at++)
        {
            OggPacket packet = parts[part].Packets[at];
            if (packet.GranulePosition >= length)
            {
                yield return new(packet.PacketData, true, length, packet.PacketNumber);
                yield break;
            }

            yield return packet;
            if (Leads(packet, part, out var door))
                (part, at) = door;
        }

        bool Leads(OggPacket packet, int from, out (int Part, int Packet) door) => doors.TryGetValue(ShapeOf(packet), out door) && door.Part > from;
    }

    /// <summary>Where a block lies, whether it is long, and then whether those beside it are, too: so say its first bits.</summary>
    private static (int Granule, int Shape) ShapeOf(OggPacket packet) => (packet.GranulePosition, (packet.PacketData[0] & 2) == 0 ? 0 : packet.PacketData[0] & 15);

    private static void Write(OggStream stream, Stream file, bool isLast)
    {
        while (stream.PageOut(out OggPage? page, isLast))
        {
            file.Write(page.Header);
            file.Write(page.Body);
        }
    }

    /// <summary>A sound from somewhere on in packets.</summary>
    private sealed class Part(VorbisInfo info, Clip clip, int start)
    {
        /// <summary>So many packets pass before an encoder knows the sound.</summary>
        private const int Settled = 8;

        private readonly IEnumerator<OggPacket> _coming = Encode(info, clip, start).GetEnumerator();

        public List<OggPacket> Packets { get; } = [];

        /// <summary>Where another part can pass over to this one.</summary>
        public IEnumerable<((int, int) Shape, int Packet)> Doors => Packets.Index().Skip(Settled).Select(packet => (ShapeOf(packet.Item), packet.Index));

        /// <summary>Encodes more until a packet will do as the last.</summary>
        public void GoOn(Predicate<OggPacket> isLast)
        {
            while ((Packets.Count == 0 || !isLast(Packets[^1])) && _coming.MoveNext())
                Packets.Add(_coming.Current);
        }

        private static IEnumerable<OggPacket> Encode(VorbisInfo info, Clip clip, int start)
        {
            ProcessingState encoder;
            lock (Beginning)
                encoder = ProcessingState.Create(info);
            float[][] block = [.. Enumerable.Range(0, clip.Sides).Select(_ => new float[Block])];
            for (int at = start - Lead; at < clip.Length + 3 * Block; at += Block)
            {
                for (int side = 0; side < block.Length; side++)
                    Fill(block[side], clip.Side(side), at);
                encoder.WriteData(block, Block, 0);
                while (encoder.PacketOut(out OggPacket? packet))
                    yield return new(packet.PacketData, false, start + packet.GranulePosition, packet.PacketNumber);
            }
        }

        /// <summary>Copies what a side has from there on. Around it there is silence.</summary>
        private static void Fill(Span<float> block, Span<float> side, int at)
        {
            int from = Math.Clamp(-at, 0, Block), to = Math.Clamp(side.Length - at, from, Block);
            block.Clear();
            side.Slice(Math.Min(side.Length, at + from), to - from).CopyTo(block[from..]);
        }
    }
}
