/*
 * Turns a line of text into babble, a sung-spoken voice that follows the text's syllables and
 * punctuation. Speak leads: Read cuts the text into syllables, Plan gives each its time, pitch and
 * loudness, Sound renders them sample by sample, and Level evens out the vowels before room, tone
 * filters and final loudness are added. The steps share one list of Syllable objects that Read
 * creates and Plan completes in place, so their order can't be changed. One random generator,
 * seeded from text, name and emotion, runs through Plan and then Sound, so another draw in Plan
 * also changes the noise and jitter in Sound.
 */
using System.Text;

namespace Solvira.Studio.Sound;

/// <summary>When the sound has reached which letter of the line, for text that appears with the voice.</summary>
public readonly record struct Mark(double Seconds, int Letter);

/// <summary>
/// Babble: the line's own syllables, spoken with formants but without words. A glottal source with breath goes through five resonances
/// that glide from vowel to vowel; soft consonants stand between them.
/// </summary>
public sealed class Voice
{
    public readonly string Name;
    private readonly double pitch, range, speed, tract, breath, rasp, soft, sing, vib, late, room;

    /// <summary>
    /// The patch words are mostly the field names, but late is read from "lean". Both speed and
    /// tract are divisors later, so neither may become 0.
    /// </summary>
    public Voice(Patch p)
    {
        Name = p.Words[1];
        pitch = p.Num("pitch", 180, 60, 400);
        range = p.Num("range", 4);
        speed = p.Num("speed", 5.6, 1, 15);
        tract = p.Num("tract", 1, 0.7, 1.4);
        breath = p.Num("breath", 0.25);
        rasp = p.Num("rasp", 0.1);
        soft = p.Num("soft", 0.5);
        sing = p.Num("sing", 0.4);
        vib = p.Num("vib", 0.2);
        late = p.Num("lean", 0.5);
        room = p.Num("room", 0.07);
        p.Done();
    }

    /// <summary>Pitch in half tones, width of the melody, speed, loudness in dB, breath, brightness, fall over the sentence.</summary>
    private sealed record Mood(double Pitch, double Range, double Speed, double Loud, double Breath, double Bright, double Fall);
    /// <summary>
    /// Speak looks the emotion up here and throws if it is missing. Range, Speed and Breath
    /// multiply the voice's own settings, while Pitch is added in half tones.
    /// </summary>
    private static readonly Dictionary<string, Mood> Moods = new()
    {
        ["neutral"] = new(0, 1, 1, 0, 1, 0, 2),
        ["happy"] = new(1.2, 1.4, 1.08, 1, 0.9, 0.25, 1),
        ["sad"] = new(-2, 0.6, 0.8, -3, 1.5, -0.35, 3.5),
        ["angry"] = new(1, 1.2, 1.12, 3, 0.6, 0.5, 2.5),
        ["tender"] = new(-1, 0.85, 0.86, -2.5, 1.7, -0.3, 1.5),
        ["worried"] = new(1.5, 0.9, 1.1, -1, 1.3, 0, 0.5),
        ["surprised"] = new(3, 1.7, 1.05, 1.5, 1, 0.25, 0),
        ["amused"] = new(1, 1.35, 1, 0, 1.1, 0.1, 1.5),
    };

    public static IEnumerable<string> Emotions => Moods.Keys;

    // first three formants of a middle-sized adult
    private static readonly Dictionary<char, double[]> Vowels = new()
    {
        ['a'] = [740, 1280, 2500],
        ['e'] = [500, 1850, 2520],
        ['i'] = [320, 2200, 2900],
        ['o'] = [480, 900, 2450],
        ['u'] = [350, 850, 2300],
        ['ä'] = [620, 1700, 2480],
        ['ö'] = [430, 1450, 2300],
        ['ü'] = [310, 1700, 2250],
        ['@'] = [520, 1450, 2450],
    };

    /// <summary>
    /// Nasal takes the place of a vowel's three formants during m and n, and at the end of a hum.
    /// High holds the upper five resonances, which don't move with the vowel and depend on tract
    /// only.
    /// </summary>
    private static readonly double[] Nasal = [270, 1150, 2200], High = [3500, 4350, 5400, 6600, 7900];

    private enum Onset
    {
        None, Nasal, Glide, Stop, Hiss, Breath
    }

    /// <summary>
    /// Read fills in vowels, consonant, Letter, Stress, Last and Pause; Plan adds Start and Length
    /// in seconds, Rise in half tones from the voice's pitch, and Loud. To equals Vowel unless the
    /// vowel glides.
    /// </summary>
    private sealed class Syllable
    {
        public double Start, Length, Rise, Stress, Loud; public char Vowel, To;
        public Onset Onset; public char Sound; public int Letter; public bool Last; public double Pause;
    }

    /// <summary>Splits a line into syllables by the vowels that its language writes.</summary>
    private static List<Syllable> Read(string text, string language)
    {
        var list = new List<Syllable>();
        // A tag such as "de-AT" counts as "de"; one shorter than two letters is read as English.
        string lang = language.Length >= 2 ? language[..2].ToLowerInvariant() : "en";
        // Lowering the case this way keeps the length, so an index into s is also valid in text.
        // Plan and the marks rely on that.
        string s = text.ToLowerInvariant();
        char before = ' ';
        bool wordStart = true, hadVowel = false;
        // The consonant waiting for the next vowel. A glide doesn't displace one that already
        // waits, other consonants do: in "str", t replaces s and r leaves t standing, so the
        // syllable starts with a stop.
        char onset = ' ';
        for (int i = 0; i < s.Length; i++)
        {
            char c = s[i], n = i + 1 < s.Length ? s[i + 1] : ' ';
            if (char.IsLetterOrDigit(c))
            {
                string v = Vowel(c, n, lang, out int eat);
                // A final e is mute in English and French if the word already has a vowel: "cake"
                // is one syllable, but "the" keeps its e.
                bool silent = lang is "en" or "fr" && c == 'e' && !char.IsLetter(n) && hadVowel;
                if (v.Length > 0 && !silent)
                {
                    list.Add(new()
                    {
                        Vowel = v[0],
                        To = v[^1],
                        Sound = onset,
                        Onset = Kind(onset),
                        Letter = i,
                        Stress = wordStart ? 1 : 0
                    });

                    wordStart = false;
                    hadVowel = true;
                    onset = ' ';
                    // The loop itself steps on by one, so only the further letters of a pair are
                    // skipped here.
                    i += eat - 1;
                }
                else if (v.Length == 0)
                    onset = onset is 's' or 'f' && Kind(c) == Onset.Stop ? c : onset != ' ' && Kind(c) == Onset.Glide ? onset : c;
            }
            else
            {
                if (hadVowel && list.Count > 0)
                {
                    list[^1].Last = true;
                    double pause = c switch
                    {
                        ',' or ';' or ':' or '،' or '、' or '，' => 0.2,
                        '.' or '!' or '?' or '。' or '！' or '？' => 0.36,
                        '…' => 0.5,
                        '—' or '–' => 0.24,
                        _ => 0
                    };

                    if (c == '.' && before == '.')
                        pause = 0.5;
                    // The longest pause wins. In "Hello, you" the comma gives 0.2 and the space
                    // after it 0, which must not erase it; in "..." the second dot raises 0.36 to
                    // 0.5.
                    list[^1].Pause = Math.Max(list[^1].Pause, pause);
                }

                // Punctuation lets the next vowel be stressed, but only a space drops the waiting
                // consonant. So "l'amour" still begins with its l.
                if (c is ' ' or '\n' or '-' || char.IsPunctuation(c))
                {
                    wordStart = true;
                    if (c == ' ')
                    {
                        hadVowel = false;
                        onset = ' ';
                    }
                }
            }

            before = c;
        }

        return list;
    }

    /// <summary>
    /// Letters not listed count as stops, b, d, g, k, p and t among them.
    /// </summary>
    private static Onset Kind(char c) => c switch
    {
        ' ' => Onset.None,
        'm' or 'n' or 'м' or 'н' or 'ñ' => Onset.Nasal,
        'l' or 'r' or 'w' or 'j' or 'y' or 'v' or 'л' or 'р' or 'в' or 'й' or 'ł' => Onset.Glide,
        's' or 'f' or 'z' or 'c' or 'x' or 'ß' or 'с' or 'ш' or 'ж' or 'з' or 'ф' or 'ś' or 'š' => Onset.Hiss,
        'h' or 'х' => Onset.Breath,
        _ => Onset.Stop
    };

    /// <summary>The vowel (two signs: a glide) that starts at this letter, and how many letters it takes.</summary>
    private static string Vowel(char c, char n, string lang, out int eat)
    {
        // Stands for the pairs below, which take two letters; what gets past the switch is a
        // single sign and sets it to 1. In a two-sign result the first is where the formants start
        // and the last where they glide to.
        eat = 2;
        switch (lang, c, n)
        {
            case ("en", 'o', 'o'):
                return "u";
            case ("en", 'e', 'e') or ("en", 'e', 'a'):
                return "i";
            case ("en", 'o', 'u') or ("en", 'o', 'w'):
                return "ou";
            case ("en", 'a', 'i') or ("en", 'a', 'y'):
                return "ei";
            case ("en", 'o', 'i') or ("en", 'o', 'y'):
                return "oi";
            case ("de", 'e', 'i') or ("de", 'a', 'i'):
                return "ai";
            case ("de", 'i', 'e'):
                return "i";
            case ("de", 'e', 'u') or ("de", 'ä', 'u'):
                return "oi";
            case (_, 'a', 'u'):
                return lang == "fr" ? "o" : "au";
            case ("fr", 'o', 'u'):
                return "u";
            case ("fr", 'o', 'i'):
                return "ua";
            case ("fr", 'e', 'u'):
                return "ö";
            case ("fr", 'a', 'i'):
                return "ä";
        }

        eat = 1;
        if (lang == "fr" && c == 'u')
            return "ü";
        if (lang == "en" && c == 'i' && n != 'n')
            return "i";
        // Decomposing strips accents, so 'é' is read as 'e'; ä, ö and ü are kept because they have
        // formants of their own. Normalize throws on half a surrogate pair, but Read passes only
        // letters and digits.
        string plain = c.ToString().Normalize(NormalizationForm.FormD);
        char b = c is 'ä' or 'ö' or 'ü' ? c : plain[0];
        if ("aeiouäöü".Contains(b))
            return b.ToString();
        switch (b)
        {
            case 'y':
                // In English a y before a letter is a consonant, as in "yes", and a vowel at the
                // end, as in "my".
                return lang == "en" && char.IsLetter(n) ? "" : "i";
            case 'а' or 'я' or 'α':
                return "a";
            case 'е' or 'э' or 'ε' or 'η':
                return "e";
            case 'и' or 'і' or 'ы' or 'ι':
                return "i";
            case 'о' or 'ё' or 'ο' or 'ω':
                return "o";
            case 'у' or 'ю' or 'υ':
                return "u";
            case 'æ':
                return "ä";
            case 'ø' or 'œ':
                return "ö";
        }

        // The character code modulo ten picks the vowel, which keeps digits of other scripts
        // within the ten letters too.
        if (char.IsDigit(c))
            return "oiueauieao"[c % 10].ToString();
        // scripts that leave vowels out: about every second sign, and the last of a word at least
        if (c is >= '\u0590' and < '\u0900')
            return !char.IsLetter(n) || (c + n) % 2 == 0 ? "aiu"[c % 3].ToString() : "";
        // scripts that write whole syllables: one sound each, always the same for the same sign
        return c >= 0x0900 && char.IsLetter(c) ? "aeiou"[(c * 7 + c / 5) % 5].ToString() : "";
    }

    public Clip Speak(string text, string language, string emotion, List<Mark>? marks = null)
    {
        if (!Moods.TryGetValue(emotion, out var m))
            throw new ArgumentException($"unknown emotion '{emotion}'");
        var syl = Read(text, language);
        // Text without a vowel, such as "" or "Hmm", becomes one hum. The steps after this need at
        // least one syllable, since they index the first and the last.
        if (syl.Count == 0)
            syl.Add(new()
            {
                Vowel = '@',
                To = 'm',
                Onset = Onset.Nasal,
                Sound = 'm',
                Last = true,
                Letter = 0
            });

        var rng = new Rng(Rng.Hash(text + Name + emotion));
        Plan(syl, text, m, ref rng);
        // Only after Plan do the syllables have their start times.
        marks?.AddRange(syl.Select(x => new Mark(x.Start, x.Letter)));
        var c = Sound(syl, m, ref rng);
        Level(c, syl);
        if (room > 0)
        {
            var send = new Clip(c.Length);
            send.Add(c, 0, room, room, false);
            Reverb.Apply(send, c, false, 0.55, 0.6, 0.55, 6);
        }

        // The outer function builds new filters on each call, so separate runs don't share filter
        // memory. Within it the low cut comes first and the high cut last.
        Dsp.Run(c, false, () =>
            {
                var h = new Biquad().High(80);
                var s = new Biquad().Shelf(4300, 15, true);
                var l = new Biquad().Low(10500);
                return x =>
            l.Run(s.Run(h.Run(x)));
            }); // the shelf stands for the resonances above the eighth
        // The mood's loudness takes effect only here: "angry" aims at -19 + 3 * 0.7 = -16.9, "sad"
        // at -21.1.
        Master.Finish(c, -19 + m.Loud * 0.7, -1.5, false);
        return c.Trim(-64, 0.03);
    }

    private void Plan(List<Syllable> syl, string text, Mood m, ref Rng rng)
    {
        double t = 0.03;
        int first = 0;
        double walk = 0;
        for (int i = 0; i < syl.Count; i++)
        {
            // A group ends at a syllable with a pause or at the end of the list; until then
            // nothing is planned.
            if (syl[i].Pause == 0 && i < syl.Count - 1)
                continue;
            // one breath group: what stands at its end decides the melody
            int count = i - first + 1, from = syl[i].Letter;
            // The first mark after the group's last vowel decides; without one the group falls
            // like a statement.
            char mark = '.';
            for (int k = from; k < text.Length; k++)
                if (text[k] is '?' or '？')
                {
                    mark = '?';
                    break;
                }
                else if (text[k] is '!' or '！')
                {
                    mark = '!';
                    break;
                }
                else if (text[k] is ',' or ';' or ':' or '–' or '—')
                {
                    mark = ',';
                    break;
                }
                else if (text[k] is '…')
                {
                    mark = '~';
                    break;
                }
                else if (text[k] is '.' or '。')
                {
                    mark = k + 1 < text.Length && text[k + 1] == '.' ? '~' : '.';
                    break;
                }

            // Commas are passed over here, so in "Stop, now!" the first group is shouted as well
            // although its own mark is a comma.
            int whole = text.IndexOfAny(['!', '！', '.', '?'], from);
            bool shout = whole >= 0 && text[whole] is '!' or '！';
            for (int k = 0; k < count; k++)
            {
                var s = syl[first + k];
                // Place in the group from 0 to 1. A lone syllable counts as the end, which also
                // avoids dividing by zero.
                double x = count == 1 ? 1 : k / (double)(count - 1);
                walk = walk * 0.45 + rng.Gauss() * 0.55;
                // The fall runs from +Fall/2 to -Fall/2 over the group. Stress adds to it: with
                // range 4 and a neutral mood a stressed syllable gets 2 * 0.45 = 0.9 half tones,
                // an unstressed one -0.6, before the random walk.
                double line = m.Fall * (0.5 - x) + range * 0.5 * m.Range * (s.Stress * 0.75 - 0.3 + walk * 0.55);
                line += 0.9 * Math.Exp(-k / 1.4); // a phrase starts with fresh breath
                if (mark == '?')
                    line += x > 0.99 ? 5.5 * Math.Sqrt(m.Range) : x > 0.7 && count > 3 ? 1.2 : -0.8 * x;
                if (shout)
                    line += 1.3 * (1 - x * 0.7) + s.Stress * 1.2;
                if (mark == ',' && k == count - 1)
                    line += 1.4;
                if (mark == '.' && k == count - 1)
                    line -= 1.8;
                double tune = Near(line); // a light pull to a five-tone scale makes the speech melodious
                // With sing at 0 the line stays as it is, with 1 it lands on the scale. At 0.4 a
                // line of 3 is drawn to 2 and becomes 2.6. The mood's pitch comes afterwards and
                // so shifts the scale along with the voice.
                s.Rise = line + (tune - line) * sing + m.Pitch;
                s.Loud = 0.78 + 0.2 * s.Stress + 0.05 * rng.Bi() + (shout ? 0.22 : 0) - 0.14 * x * (mark is '.' or '~' ? 1 : 0.3);
                // At speed 5.6 and a neutral mood an unstressed syllable lasts about 0.15 s and a
                // stressed one 0.2 s, before the random part.
                double len = 1 / (speed * m.Speed) * (0.84 + 0.3 * s.Stress + 0.12 * rng.Bi()) * (s.Vowel != s.To ? 1.18 : 1);
                if (k == count - 1)
                    len *= mark == '~' ? 1.9 : 1.4;
                if (shout)
                    len *= 0.95;
                s.Start = t;
                s.Length = len;
                t += len;
                // This gap between words is below the 0.03 s that Sound takes for silence, so the
                // voice runs on across it.
                if (s.Last && k < count - 1)
                    t += 0.012;
            }

            // The square root lets a mood change pauses less than syllables.
            t += syl[i].Pause / Math.Sqrt(m.Speed);
            first = i + 1;
        }
    }

    /// <summary>
    /// Finds the nearest tone of the scale in half tones; a tie goes to the lower. The appended 12
    /// is the next octave's first tone: 11 goes to 12, not 9, and -1 goes to 0.
    /// </summary>
    private static double Near(double x)
    {
        double[] scale = [0, 2, 4, 7, 9];
        double o = Math.Floor(x / 12) * 12, best = o;
        foreach (var s in scale.Append(12))
            if (Math.Abs(o + s - x) < Math.Abs(best - x))
                best = o + s;
        return best;
    }

    private Clip Sound(List<Syllable> syl, Mood m, ref Rng rng)
    {
        // A quarter of a second after the last syllable lets the voice fade. The clip gets another
        // half second that isn't rendered, where the reverb can ring out.
        double rate = Clip.Rate, total = syl[^1].Start + syl[^1].Length + 0.25;
        int n = (int)(total * rate);
        var c = new Clip(n + (int)(0.5 * rate));
        // Pitch, formants and gains are worked out once per block of so many samples; only the
        // source and the filters run for each sample.
        const int B = 32;
        double dt = B / rate;
        double[] F = [500, 1500, 2500, 3500, 4350, 5400, 6600, 7900];
        double f0 = pitch * Math.Pow(2, syl[0].Rise / 12), amp = 0, air = 0, ph = 0, jit = 0, drift = 0, tilt1 = 0, prev = 0, hissGain = 0,
            hissHz = 4500, vp = rng.Next();
        var res = new Resonator[8];
        var hb = new Biquad();
        var hb2 = new Biquad().High(2200);
        int cur = 0;
        double open = 0.62, cyc = 1;
        double br = breath * m.Breath, bright = 1 - soft * 0.8 + m.Bright * 0.5, lastA = 0, lastN = 0, lastH = 0;
        for (int i = 0; i < n; i += B)
        {
            double t = i / rate;
            while (cur + 1 < syl.Count && t >= syl[cur + 1].Start)
                cur++;
            var s = syl[cur];
            double into = t - s.Start, left = s.Start + s.Length - t;
            var next = cur + 1 < syl.Count ? syl[cur + 1] : null;
            bool silence = left < 0 && (next == null || next.Start - t > 0.03);
            // consonant at the start of the syllable
            double cons = s.Onset switch
            {
                Onset.Nasal => 0.06,
                Onset.Glide => 0.05,
                Onset.Stop => 0.045,
                Onset.Hiss => 0.075,
                Onset.Breath => 0.05,
                _ => 0
            } * Math.Min(1.2, 5.6 / speed);
            // The consonant shortens with a fast voice but grows by a fifth at most: a stop takes
            // 0.045 s at speed 5.6, 0.0315 s at 8 and 0.054 s at 4.
            bool inCons = into < cons;
            double x = Math.Clamp((into - cons) / Math.Max(0.03, s.Length - cons), 0, 1);
            var a = Vowels[s.Vowel];
            // The hum's 'm' has no entry in Vowels and must be caught before the lookup.
            var b = s.To == 'm' ? Nasal : Vowels[s.To];
            double g = Dsp.Smooth((x - 0.25) / 0.6);
            double target = s.Loud * (0.86 + 0.14 * Math.Sin(Math.PI * x)) * (left < 0.06 && s.Last ? 0.75 : 1), hiss = 0, breathy = br,
                k = 1 - Math.Exp(-dt / 0.018);
            for (int q = 0; q < 3; q++)
            {
                double f = a[q] + (b[q] - a[q]) * g;
                if (inCons)
                    f = s.Onset switch
                    {
                        Onset.Nasal => Nasal[q],
                        Onset.Glide => q == 0 ? 330 : q == 1 ? (s.Sound is 'j' or 'y' ? 2100 : s.Sound is 'w' or 'v' ? 800 : 1250) : 2350,
                        Onset.Stop => q == 0 ? 280 : q == 1 ? (s.Sound is 'b' or 'p' ? 950 : s.Sound is 'g' or 'k' ? 1900 : 1700) : 2500,
                        _ => f
                    };

                // Scaled back by tract because the next step divides by it. With tract 1 and a
                // tone of 400 Hz, the 350 of 'u' is raised to 420.
                if (q == 0)
                    f = Math.Max(f / tract, f0 * 1.05) * tract; // singers' trick: the first resonance never falls below the tone
                F[q] += (f / tract - F[q]) * k;
            }

            for (int q = 3; q < 8; q++)
                F[q] = High[q - 3] / tract;
            if (inCons)
                switch (s.Onset)
                {
                    case Onset.Nasal:
                        target *= 0.42;
                        break;
                    case Onset.Glide:
                        target *= 0.6;
                        break;
                    case Onset.Stop:
                        // The mouth is closed for the first two thirds or so, and the burst of
                        // noise starts shortly before it opens.
                        target *= into < cons * 0.65 ? 0.1 : 0.5;
                        if (into > cons * 0.6)
                            hiss = s.Sound is 't' or 'k' or 'p' ? 0.1 : 0.035;
                        hissHz = s.Sound is 'k' or 'g' ? 2000 : s.Sound is 'p' or 'b' ? 1100 : 3400;
                        break;
                    case Onset.Hiss:
                        target *= 0.1;
                        hiss = 0.1 * Math.Sin(Math.PI * into / cons);
                        hissHz = s.Sound is 'f' ? 3000 : 4600;
                        break;
                    case Onset.Breath:
                        target *= 0.3;
                        breathy += 0.7;
                        break;
                }

            if (silence)
            {
                target = 0;
                hiss = 0;
            }

            // Each gain follows its target with its own time constant; the exponential of dt keeps
            // these times the same if the block size changes.
            amp += (target - amp) * (1 - Math.Exp(-dt / (silence ? 0.035 : 0.011)));
            hissGain += (hiss - hissGain) * (1 - Math.Exp(-dt / 0.006));
            air += (breathy * (silence ? 0.5 : 1) - air) * (1 - Math.Exp(-dt / 0.015));
            // melody: each syllable leans to its tone late, as people do; a question climbs inside its last vowel
            double rise = s.Rise + 0.2 * range * m.Range * (Math.Sin(Math.PI * Math.Pow(x, 0.8)) - 0.5) * (0.45 + 0.7 * s.Stress);
            // From late on, the pitch moves up to about a third of the way to the next syllable.
            // The 0.01 keeps the divisor above zero when late is 1.
            if (next != null && x > late && left > -0.02)
                rise += (next.Rise - s.Rise) * 0.35 * (x - late) / (1 - late + 0.01);
            vp += 4.7 * dt;
            drift += (rng.Bi() - drift) * 0.01;
            double hz = pitch * Math.Pow(2, (rise + vib * Math.Sin(2 * Math.PI * vp) * Dsp.Smooth(into / 0.2) + drift * 1.6) / 12);
            f0 += (hz - f0) * (1 - Math.Exp(-dt / 0.045));
            double bw = 1 + br * 0.5;
            for (int q = 0; q < 8; q++)
                res[q].Set(F[q], q switch
                {
                    0 => 80 * bw,
                    1 => 100 * bw,
                    2 => 150 * bw,
                    3 => 260,
                    4 => 340,
                    _ => 600
                });

            hb.Band(hissHz / tract, 1.1);
            // The cut-off of a low-pass on the source, which rises with loudness, so a louder
            // voice is also brighter. The floor of 0.1 catches dark settings: soft 1 with "sad"
            // would give 0.025.
            double tc = 1 - Math.Exp(-2 * Math.PI * (1500 + 5200 * Math.Max(0.1, bright) * (0.6 + amp * 0.6)) / rate);
            for (int q = 0; q < B && i + q < n; q++)
            {
                // Gains run in a straight line from the last block's value to this one's, since a
                // jump at the block's edge would click.
                double w = (q + 1) / (double)B, av = lastA + (amp - lastA) * w, nv = lastN + (air - lastN) * w, hv = lastH
                    + (hissGain - lastH) * w;
                ph += f0 * (1 + jit) / rate;
                // Jitter and strength are drawn once per cycle of the folds, so that they vary
                // from cycle to cycle and not inside one.
                if (ph >= 1)
                {
                    ph -= 1;
                    jit = (0.004 + 0.012 * rasp) * rng.Gauss();
                    cyc = 1 + (0.03 + 0.22 * rasp) * rng.Gauss();
                }

                // The flow rises slowly and closes fast; 6.75 makes its peak exactly 1, at u =
                // 2/3. For the rest of the cycle the folds are shut.
                double u = ph < open ? ph / open : 1, flow = u < 1 ? u * u * (1 - u) * 6.75 : 0; // air through the folds
                double d = flow - prev;
                prev = flow;
                // The step between samples shrinks as a cycle gets longer; multiplying by samples
                // per cycle keeps low and high voices equally strong.
                d *= rate / f0 * 0.16;
                double noise = rng.Bi();
                tilt1 += (d * cyc * av - tilt1) * tc; // breath comes in after the tilt: it is what makes a voice near
                double y = tilt1 + noise * nv * 0.07 * (0.25 + flow) * av;
                for (int z = 0; z < 8; z++)
                    y = res[z].Run(y);
                // Consonant noise goes around the resonances and is shaped by its own two filters.
                double hs = hb2.Run(hb.Run(noise)) * hv;
                y = y * 0.25 + hs * 0.2;
                c.L[i + q] = (float)y;
                c.R[i + q] = (float)y;
            }

            lastA = amp;
            lastN = air;
            lastH = hissGain;
        }

        return c;
    }

    /// <summary>Open vowels ring much louder than closed ones; a good speaker evens this out, and so does this.</summary>
    private static void Level(Clip c, List<Syllable> syl)
    {
        var gain = new double[c.Length];
        var power = new double[syl.Count];
        for (int k = 0; k < syl.Count; k++)
        {
            // Measuring starts at 30% of the syllable to leave out most of the consonant.
            int a = (int)((syl[k].Start + syl[k].Length * 0.3) * Clip.Rate),
                b = Math.Min(c.Length, (int)((syl[k].Start + syl[k].Length) * Clip.Rate));
            // Starting above zero keeps the power of a silent syllable from becoming a zero
            // divisor below.
            double e = 1e-9;
            for (int i = a; i < b; i++)
                e += c.L[i] * (double)c.L[i];
            // Dividing by the planned loudness keeps stress and shouting from being evened out
            // with the vowels.
            power[k] = Math.Sqrt(e / Math.Max(1, b - a)) / syl[k].Loud;
        }

        double mid = power.Order().ElementAt(power.Length / 2), g = 1;
        int cur = 0;
        for (int i = 0; i < c.Length; i++)
        {
            while (cur + 1 < syl.Count && i / (double)Clip.Rate > syl[cur + 1].Start - 0.015)
                cur++;
            // The exponent corrects only in part: a syllable at half the median is raised by
            // 2^0.7, about 1.62, not by 2.
            double want = Math.Clamp(Math.Pow(mid / power[cur], 0.7), 0.35, 2.5);
            // The gain glides with a time constant of about 625 samples, which is why the switch
            // above comes 15 ms before the syllable.
            g += (want - g) * 0.0016;
            c.L[i] *= (float)g;
            c.R[i] *= (float)g;
        }
    }

    /// <summary>
    /// A two-pole filter that can be retuned while it sounds, because Set leaves y1 and y2 alone.
    /// As a struct it must be used in its array slot; a copy would keep its own memory.
    /// </summary>
    private struct Resonator
    {
        double a, b, cc, y1, y2;
        public void Set(double f, double bw)
        {
            double r = Math.Exp(-Math.PI * bw / Clip.Rate);
            cc = -r * r;
            b = 2 * r * Math.Cos(2 * Math.PI * Math.Min(f, 9000) / Clip.Rate);
            // Makes the gain 1 at zero frequency wherever the resonance lies.
            a = 1 - b - cc;
        }

        public double Run(double x)
        {
            double y = a * x + b * y1 + cc * y2;
            y2 = y1;
            y1 = y;
            return y;
        }
    }
}
