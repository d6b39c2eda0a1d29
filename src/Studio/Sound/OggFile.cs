using OggVorbisEncoder;

namespace Solvira.Studio.Sound;

/// <summary>Packs sound as players get it.</summary>
internal static class OggFile
{
    /// <summary>The encoder swallows so many samples at the start.</summary>
    private const int Lead = 1024;

    private const int Block = 4096;

    private const int MostParts = 8, ShortestPart = 5 * Clip.Rate, Overlap = 2 * Clip.Rate;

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
        float[][] sides = [.. Enumerable.Range(0, clip.Sides).Select(side => Surround(clip.Side(side)))];
        var file = new MemoryStream();
        var stream = new OggStream((int)(Chance.Number(title) & int.MaxValue)); // The same content gives the same bytes.
        VorbisInfo info;
        lock (Beginning)
        {
            info = VorbisInfo.InitVariableBitRate(sides.Length, Clip.Rate, Quality);
            stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
            stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
            stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        }

        Write(stream, file, true);
        foreach (OggPacket packet in Encode(info, sides, clip.Length))
        {
            stream.PacketIn(packet);
            Write(stream, file, false);
        }

        Write(stream, file, true);
        return file.ToArray();
    }

    private static float[] Surround(Span<float> side)
    {
        var whole = new float[Lead + side.Length + 3 * Block];
        side.CopyTo(whole.AsSpan(Lead));
        return whole;
    }

    /// <summary>
    /// Long music is encoded in several parts at a time, each of which goes on for a while beside the next. Where two of them cut
    /// the wave into the same blocks, the stream passes over; blocks overlap, so nothing is heard of it.
    /// </summary>
    private static IEnumerable<OggPacket> Encode(VorbisInfo info, float[][] sides, int length)
    {
        int count = Math.Clamp(length / ShortestPart, 1, MostParts), step = length / count / Block * Block;
        Part[] parts = Enumerable.Range(0, count).ToArray()
            .SelectAtOnce(number => new Part(info, sides, number * step, number == count - 1 ? length : (number + 1) * step + Overlap));
        var doors = new Dictionary<int, (int Part, int Packet)>();
        foreach (var (part, packet, granule) in parts.Index().SelectMany(part => part.Item.Doors.Select(door => (part.Index, door.Packet, door.Granule))))
            doors[granule] = (part, packet);

        int current = 0;
        IEnumerator<OggPacket> packets = parts[0].From(0).GetEnumerator();
        while (packets.MoveNext())
        {
            OggPacket packet = packets.Current;
            if (packet.GranulePosition >= length)
            {
                yield return new(packet.PacketData, true, length, packet.PacketNumber);
                yield break;
            }

            yield return packet;
            if (!IsSteady(packet) || !doors.TryGetValue(packet.GranulePosition, out var door) || door.Part <= current)
                continue;
            current = door.Part;
            packets = parts[current].From(door.Packet + 1).GetEnumerator();
        }

        throw new InvalidOperationException("The encoder ended before the sound.");
    }

    /// <summary>Whether a block is long, and those beside it, too: so say its first bits.</summary>
    private static bool IsSteady(OggPacket packet) => (packet.PacketData[0] & 15) == 14;

    private static void Write(OggStream stream, Stream file, bool isLast)
    {
        while (stream.PageOut(out OggPage? page, isLast))
        {
            file.Write(page.Header);
            file.Write(page.Body);
        }
    }

    /// <summary>A stretch of a sound in packets.</summary>
    private sealed class Part
    {
        /// <summary>So many packets pass before an encoder knows the sound.</summary>
        private const int Settled = 8;

        private readonly List<OggPacket> _packets = [];
        private readonly IEnumerator<OggPacket> _coming;

        public Part(VorbisInfo info, float[][] sides, int start, int end)
        {
            _coming = Encode(info, sides, start).GetEnumerator();
            while (_coming.MoveNext())
            {
                _packets.Add(_coming.Current);
                if (_coming.Current.GranulePosition >= end)
                    break;
            }
        }

        /// <summary>Where another part can pass over to this one.</summary>
        public IEnumerable<(int Granule, int Packet)> Doors =>
            _packets.Index().Skip(Settled).Where(packet => IsSteady(packet.Item)).Select(packet => (packet.Item.GranulePosition, packet.Index));

        /// <summary>All packets from one on, to the end of the sound.</summary>
        public IEnumerable<OggPacket> From(int packet)
        {
            for (; packet < _packets.Count; packet++)
                yield return _packets[packet];
            while (_coming.MoveNext())
                yield return _coming.Current;
        }

        private static IEnumerable<OggPacket> Encode(VorbisInfo info, float[][] sides, int start)
        {
            ProcessingState encoder;
            lock (Beginning)
                encoder = ProcessingState.Create(info);
            for (int at = start; at < sides[0].Length; at += Block)
            {
                encoder.WriteData(sides, Math.Min(Block, sides[0].Length - at), at);
                while (encoder.PacketOut(out OggPacket? packet))
                    yield return new(packet.PacketData, false, start + packet.GranulePosition, packet.PacketNumber);
            }
        }
    }
}
