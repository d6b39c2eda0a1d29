using static Solvira.Home.Character.CharacterAnimation;

namespace Solvira.Home;

/// <summary>All that people do on the home screen, by their moods.</summary>
internal static class Gestures
{
    /// <summary>The mood, the variant counted from 1, and what happens.</summary>
    public static readonly IReadOnlyList<(AnimationState Mood, int Index, Gesture Gesture)> All =
    [
        // Watches somebody pass by.
        (AnimationState.Idle, 1, new(8)
        {
            LookAside = [0, -.9f, -1, -.4f, .4f, 1, 1, .2f, 0],
            Head = [0, -.2f, -.5f, -.3f, .2f, .6f, .6f, .2f, 0],
        }),
        // Shifts the weight, and listens.
        (AnimationState.Idle, 2, new(7)
        {
            Weight = [0, .8f, 1, 1, .9f, .4f, 0],
            Head = [0, .3f, .8f, .8f, .6f, .2f, 0],
            Brows = [0, 0, -.4f, -.4f, 0, 0, 0],
        }),
        // Remembers something, and smiles about it.
        (AnimationState.Idle, 3, new(8)
        {
            LookAside = [0, .5f, .8f, .8f, .3f, 0, 0, 0],
            LookDown = [0, -.6f, -1, -.9f, 0, 0, 0, 0],
            Head = [0, -.5f, -.8f, -.7f, -.2f, .2f, .2f, 0],
            Laugh = [0, 0, 0, 0, 0, 1, 1, 0, 0],
        }),
        // Looks at the player, and raises an eyebrow.
        (AnimationState.Idle, 4, new(6)
        {
            Weight = [0, -.7f, -.9f, -.8f, -.4f, 0],
            Brows = [0, 0, -1, -1, -.2f, 0],
            Head = [0, 0, .6f, .6f, .2f, 0],
        }),

        // Sighs.
        (AnimationState.Hungry, 1, new(6)
        {
            LookDown = [0, .5f, 1, 1, .6f, .2f, 0],
            Head = [0, -.4f, -.9f, -1, -.7f, -.3f, 0],
            Rise = [0, 6, -8, -10, -8, -3, 0],
        }),
        // Rubs the stomach.
        (AnimationState.Hungry, 2, new(6)
        {
            Arm = [0, .8f, -.8f, .8f, -.8f, .8f, -.6f, .3f, 0],
            LookDown = [0, 1, 1, 1, .5f, 0],
            Head = [0, -.3f, -.5f, -.5f, -.2f, 0],
        }),
        // Looks whether there is anything in the crate.
        (AnimationState.Hungry, 3, new(7)
        {
            LookDown = [0, 1, 1, 1, 0, 0, 0],
            LookAside = [0, .7f, .9f, .4f, 0, 0, 0],
            Weight = [0, .5f, .9f, .6f, 0, 0, 0],
            Brows = [0, 0, -.5f, -1, -1, -.4f, 0],
        }),

        // Waves.
        (AnimationState.Happy, 1, new(5)
        {
            Arm = [0, 1, -1, 1, -1, 1, -1, .5f, 0, 0, 0],
            Head = [0, .6f, .8f, .8f, .3f, 0],
            Rise = [0, 10, 0, 8, 0, 0, 0],
        }),
        // Laughs.
        (AnimationState.Happy, 2, new(6)
        {
            Laugh = [0, 1, 1, 1, 1, 0, 0],
            Head = [0, -.7f, .4f, -.6f, .2f, 0, 0],
            Rise = [0, 12, 0, 10, 0, 6, 0, 0, 0],
        }),
        // Cannot stand still.
        (AnimationState.Happy, 3, new(6)
        {
            Weight = [0, 1, -1, 1, -1, .6f, 0],
            Head = [0, -.6f, .6f, -.6f, .6f, -.3f, 0],
            Brows = [0, -1, -1, -.6f, -1, 0, 0],
        }),
    ];

    private static readonly Dictionary<string, Gesture> ByName = All.ToDictionary(entry => NameOf(entry.Mood, entry.Index), entry => entry.Gesture);

    /// <summary>What happens in a state of the animator; null while a person is at rest.</summary>
    public static Gesture? Of(string state) => ByName.GetValueOrDefault(state);
}
