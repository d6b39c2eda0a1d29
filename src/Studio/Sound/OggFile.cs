using OggVorbisEncoder;

namespace Solvira.Studio.Sound;

public static class OggFile
{
    /// <summary>Writes Ogg Vorbis. The file appears under its name only when it is whole.</summary>
    public static void Write(string path, Clip c, string title, bool loop = false, float quality = 0.5f)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string temp = path + ".part";
        using (var file = File.Create(temp))
            Write(file, c, title, loop, quality);
        File.Move(temp, path, true);
    }

    /// <summary>
    /// The encoder swallows its first 1024 samples, so it gets as many before the sound. Around a loop it hears the loop's own end and start:
    /// what it loses or adds at the edges then fits together, and the stream ends on the exact sample.
    /// </summary>
    public static void Write(Stream file, Clip c, string title, bool loop = false, float quality = 0.5f)
    {
        const int lead = 1024, block = 4096;
        int n = c.Length, after = 3 * block;
        float[][] data = [Around(c.L), Around(c.R)];
        float[] Around(float[] x)
        {
            var o = new float[lead + n + after];
            x.CopyTo(o, lead);
            if (loop)
            {
                for (int i = 0; i < lead; i++)
                    o[lead - 1 - i] = x[n - 1 - i % n];
                for (int i = 0; i < after; i++)
                    o[lead + n + i] = x[i % n];
            }

            return o;
        }

        var info = VorbisInfo.InitVariableBitRate(2, Clip.Rate, quality);
        var stream = new OggStream((int)(Rng.Hash(title) & 0x7fffffff)); // same content, same bytes
        var tags = new Comments();
        tags.AddTag("TITLE", title);
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(tags));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        Pages(true);
        var state = ProcessingState.Create(info);
        bool done = false;
        for (int at = 0; at < data[0].Length && !done; at += block)
        {
            state.WriteData(data, Math.Min(block, data[0].Length - at), at);
            while (!done && state.PacketOut(out var p))
            {
                if (p.GranulePosition >= n)
                {
                    p = new OggPacket(p.PacketData, true, n, p.PacketNumber);
                    done = true;
                }

                stream.PacketIn(p);
                Pages(false);
            }
        }

        if (!done)
            throw new InvalidOperationException("the encoder ended before the sound");
        Pages(true);

        void Pages(bool flush)
        {
            while (stream.PageOut(out var page, flush))
            {
                file.Write(page.Header);
                file.Write(page.Body);
            }
        }
    }
}
