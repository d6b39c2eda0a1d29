using System.Text;
using System.Text.RegularExpressions;

namespace Solvira.Server.Talk;

/// <summary>Brings lines into a form in which they can be compared, and tells in which language they are.</summary>
internal static partial class Letters
{
    private static readonly (string, string)[] _short =
        [("can't", "can not"), ("won't", "will not"), ("shan't", "shall not"), ("n't", " not"), ("'m", " am"), ("'re", " are"), ("'ve", " have"), ("'ll", " will"), ("'d", " would"), ("let's", "let us"), ("'s", " is")];

    /// <summary>How people type, and what they mean.</summary>
    private static readonly Dictionary<string, string> _typed = """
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

    private static readonly HashSet<string> _sighs = [.. "tho though btw ngl tbh lol haha lmao omg fr smh imo literally lowkey just xd".Split(' ')];

    private static readonly HashSet<string> _foreign =
        [.. "je tu il elle nous vous les des est pas une avec pour dans bonjour merci que qué el los las una como estás está hola gracias por pero muy ich du bist nicht und der das ist ein eine wie geht danke hallo guten oi obrigado você não uma sou che ciao sono grazie bene jak się jest ve bir nasılsın merhaba apa kabar saya terima kasih salut ça va bien suis oui non donde quiero tengo bom dia tudo bem".Split(' ')];

    public static Dictionary<char, char> Hant { get; } = [];

    /// <summary>The language of a line: "en", "ko", "ja", "cn", "tw", or "" for any other.</summary>
    public static string Language(string line, string home)
    {
        int latin = 0, hangul = 0, kana = 0, han = 0, other = 0, traditional = 0;
        foreach (char letter in line)
        {
            if (letter is >= 'a' and <= 'z' or >= 'A' and <= 'Z')
                latin++;
            else if (letter is >= '가' and <= '힣' or >= 'ㄱ' and <= 'ㅣ')
                hangul++;
            else if (letter is >= 'ㄅ' and <= 'ㄩ')
                (han, traditional) = (han + 1, traditional + 1);
            else if (letter is >= 'ぁ' and <= 'ヿ' and not 'ー' and not '・')
                kana++;
            else if (letter is >= '一' and <= '鿿')
            {
                han++;
                if (Hant.ContainsKey(letter))
                    traditional++;
            }
            else if (char.IsLetter(letter))
                other++;
        }
        if (hangul > 0 && hangul * 3 >= latin)
            return "ko";
        if (kana > 0)
            return "ja";
        if (han > 0)
            return home == "ja" ? "ja" : traditional > 0 ? "tw" : home == "tw" ? "tw" : "cn";
        if (latin == 0)
            return other > 0 ? "" : home;
        string[] words = line.ToLowerInvariant().Split([' ', ',', '.', '!', '?', '¿', '¡'], StringSplitOptions.RemoveEmptyEntries);
        int foreign = words.Count(_foreign.Contains);
        return foreign > 0 && (foreign + (other > 0 ? 1 : 0)) * 5 >= words.Length * 2 || other > latin ? "" : latin < 3 && words.Length == 1 && home != "en" ? home : "en";
    }

    public static string Plain(string line, string language)
    {
        string plain = line.Normalize(NormalizationForm.FormKC).ToLowerInvariant().Replace('’', '\'').Replace('`', '\'');
        if (language == "en")
        {
            foreach ((string from, string to) in _short)
                plain = plain.Replace(from, to);
            plain = Laughter().Replace(Stretched().Replace(plain, "$1$1"), "haha");
            string[] words = [.. Word().Matches(plain).Select(word => Trailing().Replace(word.Value, "$1"))];
            // Sighs and winks of typed talk say nothing, unless they are all there is.
            string[] said = [.. words.Where(word => !_sighs.Contains(word))];
            return string.Join(' ', (said.Length > 0 ? said : words).Select(word => _typed.GetValueOrDefault(word, word)));
        }
        StringBuilder letters = new(plain.Length);
        foreach (char letter in plain)
            if (char.IsLetterOrDigit(letter) && !(letters.Length > 1 && letters[^1] == letter && letters[^2] == letter))
                letters.Append(language is "tw" or "cn" ? Hant.GetValueOrDefault(letter, letter) : letter);
        return letters.ToString();
    }

    /// <summary>Sentences, and the parts of long ones.</summary>
    public static IEnumerable<string> Clauses(string line) => Ends().Split(line).Where(part => part.Trim().Length > 1);

    [GeneratedRegex(@"([a-z])\1{2,}")]
    private static partial Regex Stretched();

    [GeneratedRegex(@"\b(?:a*(?:ha|ah|he|hi|ja){2,}h?|lo+l+|lmf?ao+|x+d+)\b")]
    private static partial Regex Laughter();

    [GeneratedRegex(@"([yhiuavwgnrkm])\1+$(?<!\begg|add|inn)")]
    private static partial Regex Trailing();

    [GeneratedRegex(@"[a-z0-9]+")]
    private static partial Regex Word();

    [GeneratedRegex(@"[.!?。！？…\n;；~]+|[ㅋㅎㅠㅜ]{2,}|, (?:but|and|so|anyway) |,(?=.{25})|、(?=.{12})|，(?=.{6})", RegexOptions.IgnoreCase)]
    private static partial Regex Ends();
}
