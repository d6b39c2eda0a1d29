/*
 * Holds the script of each tutorial and looks it up by its key. The short helpers Read, Merge,
 * Tap, Press and PressWide each stand for one kind of step and all end in Step, which turns the
 * speaker into the key of a picture. TutorialManager asks Find for a script, and TutorialPresenter
 * plays its steps in the order of the list. A target is an element's name for steps on the board
 * and a tag or node name for controls.
 */
using Solvira.Core.Tutorial.Config;

namespace Solvira.Core.Tutorial;

/// <summary>All tutorials, as they are played. What is said in them stands in the table MergeGameTutorial.</summary>
internal static class TutorialConfigs
{
    /// <summary>The control with what waits beside the board.</summary>
    public const string Stock = "StockButton";

    /// <summary>
    /// These are not picture keys themselves; Step has AddressableKeyFormatter make those from
    /// them.
    /// </summary>
    private const string Zeki = "zeki", Ethan = "ethan", Momo = "momo", Bird = "momo-animal";
    private const string PaperBag = "Beverage_Generator_Lv1_PaperBag", FeedBag = "Seed_Generator_Lv2_FeedBag";
    /// <summary>
    /// TutorialManager compares the first step's target with a constant of its own that has the
    /// same text, so the two must change together.
    /// </summary>
    private const string Booster = "BoosterModeButton";

    /// <summary>
    /// The names are the dictionary's keys: two equal ones would throw when this class is first
    /// used. Each must also match a member of TutorialConfigKey letter for letter, or Find never
    /// meets it.
    /// </summary>
    private static readonly Dictionary<string, TutorialConfig> All = new TutorialConfig[]
    {
        new("Tutorial_001", SceneType.MergeGame,
        [
            Read("tutorial_001_01", Zeki),
            Merge("tutorial_001_02", Zeki, "Beverage_Item1_Lv2_PaperCup"),
            Merge("tutorial_001_03", Zeki, "Food_Item1_Lv1_Crackers"),
            Read("tutorial_001_04", Zeki),
            Press("tutorial_001_05", Zeki, "HandInButton"),
        ]),
        new("Tutorial_002", SceneType.MergeGame,
        [
            Press("tutorial_002_01", Ethan, Stock),
            Tap("tutorial_002_02", Ethan, PaperBag),
            Tap("tutorial_002_03", Ethan, PaperBag),
            Merge("tutorial_002_04", Ethan, "Beverage_Item1_Lv1_FlatPaperCup"),
            Read("tutorial_002_05", Ethan),
        ]),
        new("Tutorial_003", SceneType.MergeGame,
        [
            Press("tutorial_003_01", Zeki, Stock),
            Tap("tutorial_003_02", Zeki, "Food_Generator_Lv1_DeliveryPouch"),
        ]),
        new("Tutorial_004", SceneType.MergeGame,
        [
            Tap("tutorial_004_01", Bird, PaperBag),
            Press("tutorial_004_02", Bird, "ItemInfoButton"),
        ]),
        new("Main01020101", SceneType.MergeGame,
        [
            Press("main_01020101_01", Ethan, Stock),
            Merge("main_01020101_02", Ethan, "Seed_Generator_Lv1_TornFeedBag"),
            Tap("main_01020101_03", Ethan, FeedBag),
            Tap("main_01020101_04", Ethan, FeedBag),
            Merge("main_01020101_05", Ethan, "Seed_Item1_Lv1_SingleSeed"),
            Read("main_01020101_06", Ethan),
        ]),
        new("Main02100101", SceneType.MergeGame,
        [
            Step(TutorialStepType.SpreadGenerator, "main02100101_001", Zeki, "FruitPot_Generator_Lv1_PotLv1"),
            Read("main02100101_002", Zeki),
        ]),
        new("Main03010101", SceneType.MergeGame,
        [
            Press("main_03010101_01", Momo, Booster) with { PreActionType = TutorialPreActionType.ClickRandomGenerator },
            Read("main_03010101_02", Momo),
            Read("main_03010101_03", Momo),
            Press("main_03010101_04", Momo, Booster),
        ]),
        new("QuestTutorial_001", SceneType.Home, [PressWide("quest_tutorial_001_01", Zeki, "CompleteButton", 150)]),
        new("QuestTutorial_002", SceneType.Home, [PressWide("quest_tutorial_002_01", Bird, "ShortcutButton", 60)]),
        new("QuestTutorial_003", SceneType.Home,
        [
            Read("quest_tutorial_003_01", Ethan),
            Press("quest_tutorial_004_01", Ethan, "GiftSendButton") with { MessageHeight = 540 },
        ]),
        new("HomeTutorial_001", SceneType.Home,
        [
            Read("home_tutorial_001_01", Ethan),
            Press("home_tutorial_001_02", Ethan, "merge-button"),
        ]),
    }.ToDictionary(static config => config.Name);

    /// <summary>
    /// Goes by the text of the enum member, so Tutorial_001 finds the script of that name. A key
    /// without a script, such as None, gives null, and the manager then starts nothing.
    /// </summary>
    public static TutorialConfig? Find(TutorialQuestMapping.TutorialConfigKey key) => All.GetValueOrDefault(key.ToString());

    /// <summary>
    /// Has no target, so the presenter points at nothing and goes on with a tap.
    /// </summary>
    private static TutorialStep Read(string text, string speaker) => Step(TutorialStepType.ShowMessage, text, speaker);

    /// <summary>
    /// The element is named as it is before merging: two of Food_Item1_Lv1_Crackers are looked for,
    /// not what comes out of them.
    /// </summary>
    private static TutorialStep Merge(string text, string speaker, string element) => Step(TutorialStepType.MergeItems, text, speaker, element);

    /// <summary>
    /// The generator may have been merged further by then; the presenter also accepts the later
    /// kinds of its chain.
    /// </summary>
    private static TutorialStep Tap(string text, string speaker, string generator) => Step(TutorialStepType.DefaultGenerator, text, speaker, generator);

    /// <summary>
    /// The factor applies to half the longer side: a control 200 wide and 100 high gets a hole with
    /// a radius of 1.2 × 100 = 120.
    /// </summary>
    private static TutorialStep Press(string text, string speaker, string control) =>
        Step(TutorialStepType.TargetComponent, text, speaker, control) with { HighlightRadiusMultiplier = 1.2f };

    /// <summary>Around a button as wide as its window, the hole shows all of the window.</summary>
    private static TutorialStep PressWide(string text, string speaker, string control, float messageHeight) =>
        Press(text, speaker, control) with { HighlightRadiusMultiplier = 1.6f, MessageHeight = messageHeight };

    /// <summary>
    /// The id of the step is also the key of its sentence. It should differ between the steps of
    /// one tutorial, because the presenter compares steps by value to tell them apart.
    /// </summary>
    private static TutorialStep Step(TutorialStepType type, string text, string speaker, string target = "") =>
        new(type, text, AddressableKeyFormatter.GetCharacterThumbnailImageKey(speaker), target);
}
