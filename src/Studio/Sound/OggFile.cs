using OggVorbisEncoder;

namespace Solvira.Studio.Sound;

/// <summary>Packs sound as players get it.</summary>
internal static class OggFile
{
    /// <summary>The encoder swallows so many samples at the start.</summary>
    private const int Lead = 1024;

    private const int Block = 4096;

    /// <summary>Between its steps of quality the encoder spoils what has one side.</summary>
    private const float Quality = .5f;

    /// <summary>The encoder's qualities share tables, which are filled whenever one of them begins.</summary>
    private static readonly Lock Beginning = new();

    /// <summary>
    /// The encoder gets silence around a sound, where it may lose or add what it likes, and the stream ends on the exact sample.
    /// </summary>
    public static byte[] Pack(Clip clip, string title)
    {
        float[][] sides = [.. clip.Sides.Select(side => Surround(side))];
        var file = new MemoryStream();
        var stream = new OggStream((int)(Chance.Number(title) & int.MaxValue)); // The same content gives the same bytes.
        ProcessingState encoder;
        lock (Beginning)
        {
            var info = VorbisInfo.InitVariableBitRate(sides.Length, Clip.Rate, Quality);
            stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
            stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
            stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
            encoder = ProcessingState.Create(info);
        }

        Write(stream, file, true);
        foreach (OggPacket packet in Encode(encoder, sides, clip.Length))
        {
            stream.PacketIn(packet);
            Write(stream, file, false);
        }

        Write(stream, file, true);
        return file.ToArray();
    }

    private static float[] Surround(float[] side)
    {
        var whole = new float[Lead + side.Length + 3 * Block];
        side.CopyTo(whole, Lead);
        return whole;
    }

    private static IEnumerable<OggPacket> Encode(ProcessingState encoder, float[][] sides, int length)
    {
        for (int at = 0; at < sides[0].Length; at += Block)
        {
            encoder.WriteData(sides, Math.Min(Block, sides[0].Length - at), at);
            while (encoder.PacketOut(out OggPacket? packet))
            {
                if (packet.GranulePosition >= length)
                {
                    yield return new(packet.PacketData, true, length, packet.PacketNumber);
                    yield break;
                }

                yield return packet;
            }
        }

        throw new InvalidOperationException("The encoder ended before the sound.");
    }

    private static void Write(OggStream stream, Stream file, bool isLast)
    {
        while (stream.PageOut(out OggPage? page, isLast))
        {
            file.Write(page.Header);
            file.Write(page.Body);
        }
    }
}
