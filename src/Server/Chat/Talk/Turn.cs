using System.Text.RegularExpressions;

namespace Solvira.Server.Talk;

/// <summary>A line of the player's, with all that can be seen by its form, and what has been found out about it so far.</summary>
internal sealed partial class Turn(Memory memory, Moment moment, string line, string? language)
{
    public Memory Memory => memory;

    public Moment Moment => moment;

    public string Line => line;

    /// <summary>The language of the line, or the player's own for one that the character doesn't speak.</summary>
    public string Language => language ?? moment.Language;

    public bool IsForeign => language == null;

    /// <summary>The numbers of the player's lines that are answered together.</summary>
    public long[] Lines { get; init; } = [];

    /// <summary>What the player has just given, or an empty text.</summary>
    public string Gift { get; init; } = "";

    /// <summary>The line as lines are compared.</summary>
    public string Plain => field ??= Letters.Plain(line, Language);

    public bool IsQuestion { get; } = line.Contains('?') || line.Contains('？') || Question().IsMatch(line);

    /// <summary>Whether the player wants something: an answer, or that something is done.</summary>
    public bool Wants => IsQuestion || IsRequest;

    public bool IsRequest => Request().IsMatch(Plain);

    public bool AsksWhy => WhyWord().IsMatch(Plain);

    public bool AsksForTaste => Ever().IsMatch(Plain);

    public bool Supposes => If().IsMatch(Plain);

    public bool IsAboutPlayer => Own().IsMatch(Plain);

    public bool NamesPlayerAsTarget => ToMe().IsMatch(Plain);

    public bool SaysHeOrShe => HeOrShe().IsMatch(Plain);

    public bool SaysPronoun => Pronoun().IsMatch(Plain);

    /// <summary>What the line is probably about.</summary>
    public Guess Topic { get; set; }

    /// <summary>The small talk that it probably is.</summary>
    public Guess Small { get; set; }

    /// <summary>The small talk that it is, if it is nothing more.</summary>
    public Section? Act { get; set; }

    /// <summary>A word of the line that can be quoted.</summary>
    public string? Word { get; set; }

    /// <summary>The line without its last mark.</summary>
    public string Quoted => line.TrimEnd('.', '!', '。', '！', '~', ' ');

    private string Spaced => field ??= $" {Plain} ";

    /// <summary>Whether a word of an author's stands in the line.</summary>
    public bool Says(string word) => Language == "en"
        ? word[0] < 128 && Spaced.Contains(" " + word)
        : word[0] > 127 && Spaced.Contains(word.Replace(" ", ""));

    [GeneratedRegex(@"^\s*(?:(?:so|and|but|hey|zeki|ok|well|wait),? )*(?:what|who|where|when|why|how|which|whose|do you|does|did you|are you|is (?:it|there|he|she|that|this)|can (?:you|i|we)|could you|would you|will you|have you|should i)\b|(?:나요|까요|니|냐|습니까|을까|ㄹ까|가요|죠)\s*$|뭐|누구|어디|언제|왜 |어떻게|얼마나|몇 |무슨|어느|(?:(?<!そう|そうです|そっ|まさ|まじ|マジ)か|かな|吗|嗎|呢)\s*[。]?$|(?:何|誰|どこ|いつ)(?!.{0,3}も|[かで])|なぜ|なんで|どうし|どんな|どうやって|(?:谁|哪)(?!.{0,2}[都也])|(?<!没|沒)什么|(?<!没|沒)什麼|怎么|怎麼|为什么|為什麼", RegexOptions.IgnoreCase)]
    private static partial Regex Question();

    [GeneratedRegex(@"^why|\bhow come\b|왜|なぜ|どうして|为什么|怎么会")]
    private static partial Regex WhyWord();

    [GeneratedRegex(@"^(?:so |and |but |zeki )*(?:do you (?:like|enjoy|know|have|ever|want|eat|drink|play|use|go)|have you (?:ever|been|seen|tried)|did you ever|can you|are you (?:good|into|interested))\b|좋아하|좋아해|해봤|가봤|먹어봤|본적|할줄|喜欢|会不会|去过|吃过|好き|したことある|行ったこと")]
    private static partial Regex Ever();

    [GeneratedRegex(@"\bwhat (?:would you do|would happen|if)\b|\bif you (?:were|had|could|won)\b|만약|만일|되면뭐|라면어떻게|もし|如果|要是", RegexOptions.IgnoreCase)]
    private static partial Regex If();

    [GeneratedRegex(@"^(?:please|tell me|show me|give me|can you|could you|let us|sing|say|make me|do a|help me)\b|주세요$|줘$|해봐$|해줘|해주세요|ください|してくれ|请|帮我|给我")]
    private static partial Regex Request();

    [GeneratedRegex(@"\b(?:i|my|we|our|me)\b|나는|저는|내가|제가|우리|했어|했는데|私|僕|俺|我")]
    private static partial Regex Own();

    [GeneratedRegex(@"\b(?:he|she|him)\b|그 사람|걔|그분|彼|他|她")]
    private static partial Regex HeOrShe();

    [GeneratedRegex(@"\b(?:me|us|my|our)\b|나를|날|나한테|私を|私に|俺を|僕を|我")]
    private static partial Regex ToMe();

    [GeneratedRegex(@"\b(?:he|she|him|her|his|they|them|it)\b|그 사람|걔|그분|그이|彼|彼女|他|她|它")]
    private static partial Regex Pronoun();
}
