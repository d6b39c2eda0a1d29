/*
 * Works out the language of a typed line and reduces it to a form in which differently typed lines
 * compare as equal. Language counts letters by script and falls back on word lists when they are
 * Latin. Plain takes that language code: English goes through PlainWords, which keeps spaces
 * between words, and everything else becomes a run of letters and digits. Clauses only cuts, so
 * its parts are still raw. The tables are static and shared, and the character pairs come from an
 * embedded resource when the class is first used.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Solvira.Server.Talk;

/// <summary>Brings lines into a form in which they can be compared, and tells in which language they are.</summary>
internal static partial class Letters
{
    /// <summary>
    /// Replaced in this order: "can't", "won't" and "shan't" must come before "n't", or "can't"
    /// would become "ca not"; likewise "let's" before "'s".
    /// </summary>
    private static readonly (string, string)[] Short =
    [
        ("can't", "can not"), ("won't", "will not"), ("shan't", "shall not"), ("n't", " not"), ("'m", " am"), ("'re", " are"),
        ("'ve", " have"), ("'ll", " will"), ("'d", " would"), ("let's", "let us"), ("'s", " is"),
    ];

    /// <summary>How people type, and what they mean.</summary>
    private static readonly Dictionary<string, string> Typed = """
        u you; ur your; r are; im i am; ive i have; dont do not; cant can not; didnt did not; doesnt does not; isnt is not; whats what is;
        wheres where is; hows how is; whos who is; thats that is; youre you are; wanna want to; gonna going to; gotta have to; wat what;
        wut what; y why; pls please; plz please; thx thanks; ty thanks; idk i do not know; dunno do not know; k ok; kk ok; okay ok; ya
        you; yr your; bc because; cuz because; tmr tomorrow; tmrw tomorrow; omg oh my god; rn right now; abt about; favorite favourite;
        fav favourite; color colour; mom mum; whatcha what are you; havent have not; wasnt was not; ill ill; lemme let me; gimme give me;
        cya see you; gn good night; gm good morning; rly really; w with; ppl people; bday birthday; nvm never mind; brb see you later;
        wdym what do you mean; wyd what are you doing; hbu how about you; wbu what about you; ily i love you; arent are not; werent were
        not; couldnt could not; shouldnt should not; wouldnt would not; hasnt has not; hadnt had not; theres there is; its it is; whens
        when is; whys why is; shes she is; hes he is; theyre they are; infront in front; kinda kind of; sth something; smth something;
        thot thought; wont will not; names name is
        """.ReplaceLineEndings(" ").Split(';', StringSplitOptions.TrimEntries).Select(static pair => pair.Split(' ', 2)).ToDictionary(static pair => pair[0], static pair => pair[1]);

    /// <summary>Sighs and winks of typed talk.</summary>
    private static readonly HashSet<string> Sighs = Vocabulary.Words("tho though btw ngl tbh lol haha lmao omg fr smh imo literally lowkey just xd");

    /// <summary>The most frequent words of languages that are written in Latin letters, too.</summary>
    private static readonly HashSet<string> Foreign = Vocabulary.Words("""
        je tu il elle nous vous les des est pas une avec pour dans bonjour merci que qué el los las una como estás está hola gracias por
        pero muy ich du bist nicht und der das ist ein eine wie geht danke hallo guten oi obrigado você não uma sou che ciao sono grazie
        bene jak się jest ve bir nasılsın merhaba apa kabar saya terima kasih salut ça va bien suis oui non donde quiero tengo bom dia
        tudo bem
        """);

    /// <summary>The simplified character of each traditional one.</summary>
    private static readonly Dictionary<char, char> Simplified = ReadPairs();

    /// <summary>The language of a line: "en", "ko", "ja", "cn" or "tw"; null for any other.</summary>
    /// <param name="home">The player's own, for lines that could be in several.</param>
    public static string? Language(string line, string home)
    {
        int latin = 0, hangul = 0, kana = 0, han = 0, other = 0, traditional = 0;
        foreach (char letter in line)
        {
            if (char.IsAsciiLetter(letter))
                latin++;
            else if (letter is (>= '가' and <= '힣') or (>= 'ㄱ' and <= 'ㅣ'))
                hangul++;
            else if (letter is >= 'ㄅ' and <= 'ㄩ')
                (han, traditional) = (han + 1, traditional + 1);
            else if (letter is >= 'ぁ' and <= 'ヿ' and not 'ー' and not '・')
                kana++;
            else if (letter is >= '一' and <= '鿿')
                (han, traditional) = (han + 1, Simplified.ContainsKey(letter) ? traditional + 1 : traditional);
            else if (char.IsLetter(letter))
                other++;
        }

        // Korean wins even among borrowed Latin words: two Hangul letters outweigh up to six Latin
        // ones, but not seven. Single jamo count too, so typed laughter is enough.
        if (hangul > 0 && hangul * 3 >= latin)
            return "ko";
        // Asked before Han, because Japanese mixes both and a single kana settles it.
        if (kana > 0)
            return "ja";
        // Han alone may be Japanese or Chinese, so the player's own language decides; otherwise
        // one traditional character or bopomofo sign makes it "tw".
        if (han > 0)
            return home == "ja" ? "ja" : traditional > 0 || home == "tw" ? "tw" : "cn";
        // A line with no letters at all, such as digits or a smiley, counts as the player's own
        // language.
        return latin == 0 ? other > 0 ? null : home : InLatinLetters(line, home, latin, other);
    }

    /// <summary>The line as lines are compared: English as plain words, everything else as letters without anything between them.</summary>
    public static string Plain(string line, string language)
    {
        // FormKC turns full-width letters into ordinary ones. Curly apostrophes must become
        // straight here, since the contractions in Short are written with straight ones.
        string plain = line.Normalize(NormalizationForm.FormKC).ToLowerInvariant().Replace('’', '\'').Replace('`', '\'');
        if (language == "en")
            return PlainWords(plain);
        StringBuilder letters = new(plain.Length);
        foreach (char letter in plain)
        {
            // Nobody writes a letter three times but for fun.
            bool isStretched = letters.Length > 1 && letters[^1] == letter && letters[^2] == letter;
            // Compares with the last two letters kept, so a third and later repeat is dropped:
            // "와아아아" gives "와아아". Both kinds of Chinese end up in simplified characters, so that
            // they can match each other.
            if (char.IsLetterOrDigit(letter) && !isStretched)
                letters.Append(language is "tw" or "cn" ? Simplified.GetValueOrDefault(letter, letter) : letter);
        }

        return letters.ToString();
    }

    /// <summary>Sentences, and the parts of long ones.</summary>
    public static IEnumerable<string> Clauses(string line) => Ends().Split(line).Where(static part => part.Trim().Length > 1);

    private static string? InLatinLetters(string line, string home, int latin, int other)
    {
        string[] words = line.ToLowerInvariant().Split([' ', ',', '.', '!', '?', '¿', '¡'], StringSplitOptions.RemoveEmptyEntries);
        int foreign = words.Count(Foreign.Contains);
        // Foreign from two listed words in five; an accented letter counts as one more. "ich bin
        // müde" has one listed word plus the ü, and 2 * 5 >= 3 * 2, so it is null; "des moines is
        // nice" gives 5 against 8 and stays English.
        if (other > latin || (foreign > 0 && (foreign + (other > 0 ? 1 : 0)) * 5 >= words.Length * 2))
            return null;
        // One word of one or two letters, like "ok", is written everywhere and proves nothing.
        return latin < 3 && words.Length == 1 ? home : "en";
    }

    /// <summary>
    /// For example "heyyy, can't u come??? lol" becomes "hey can not you come".
    /// </summary>
    private static string PlainWords(string plain)
    {
        foreach ((string from, string to) in Short)
            plain = plain.Replace(from, to);
        // Stretched letters shrink first, so that Laughter and Trailing see at most two in a row;
        // all laughter then becomes the one word "haha", which Sighs knows.
        plain = Laughter().Replace(Stretched().Replace(plain, "$1$1"), "haha");
        string[] words = [.. Word().Matches(plain).Select(static word => Trailing().Replace(word.Value, "$1"))];
        // They say nothing, unless they are all there is.
        string[] said = [.. words.Where(static word => !Sighs.Contains(word))];
        // Sighs are taken out before Typed is looked up, so "omg" is spelled out as "oh my god"
        // only in a line made of nothing but sighs.
        return string.Join(' ', (said.Length > 0 ? said : words).Select(static word => Typed.GetValueOrDefault(word, word)));
    }

    /// <summary>
    /// Each line of the resource is a run of pairs, traditional character first. An odd character
    /// at the end of a line or a traditional one listed twice throws, and then the whole class
    /// can't be used.
    /// </summary>
    private static Dictionary<char, char> ReadPairs()
    {
        using var reader = new StreamReader(typeof(Letters).Assembly.GetManifestResourceStream("chat/traditional.txt")!);
        IEnumerable<string> lines = reader.ReadToEnd().Split('\n').Where(static line => !line.StartsWith("//"));
        return lines.SelectMany(static line => line.Trim().Chunk(2)).ToDictionary(static pair => pair[0], static pair => pair[1]);
    }

    /// <summary>
    /// Letters only, so that 1000 keeps its zeros.
    /// </summary>
    [GeneratedRegex(@"([a-z])\1{2,}")]
    private static partial Regex Stretched();

    /// <summary>
    /// At least two syllables are needed, or the words "he" and "hi" would turn into laughter.
    /// </summary>
    [GeneratedRegex(@"\b(?:a*(?:ha|ah|he|hi|ja){2,}h?|lo+l+|lmf?ao+|x+d+)\b")]
    private static partial Regex Laughter();

    /// <summary>
    /// Takes "heyy" back to "hey". Only letters listed here are cut, so "see" and "well" keep
    /// theirs, and "egg" and "inn" are excepted.
    /// </summary>
    [GeneratedRegex(@"([yhiuavwgnrkm])\1+$(?<!\begg|add|inn)")]
    private static partial Regex Trailing();

    [GeneratedRegex(@"[a-z0-9]+")]
    private static partial Regex Word();

    /// <summary>
    /// A comma cuts only when enough text follows it: 25 characters after a Latin one, 12 or 6
    /// after the East Asian ones, which say more in less space. Groups must stay non-capturing, or
    /// Split would return the separators as clauses.
    /// </summary>
    [GeneratedRegex(@"[.!?。！？…\n;；~]+|[ㅋㅎㅠㅜ]{2,}|, (?:but|and|so|anyway) |,(?=.{25})|、(?=.{12})|，(?=.{6})", RegexOptions.IgnoreCase)]
    private static partial Regex Ends();
}
