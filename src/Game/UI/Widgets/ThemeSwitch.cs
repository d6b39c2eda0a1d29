namespace Solvira.UI.Widgets;

/// <summary>How a picture looks while its thumbnail is locked, and when it is not.</summary>
/// <param name="Graphic">What is tinted.</param>
public sealed record ImageStruct(Graphic Graphic, SKColor UnlockColor, SKColor LockColor)
{
    public Sprite? UnlockImage { get; init; }

    public Sprite? LockImage { get; init; }

    /// <summary>On: only the colour changes.</summary>
    public bool IgnoreSwitchImageIfSpriteIsNull { get; init; } = true;

    public void LockImmediately() => Show(LockImage, LockColor);

    public void UnlockImmediately() => Show(UnlockImage, UnlockColor);

    private void Show(Sprite? sprite, SKColor color)
    {
        if (!IgnoreSwitchImageIfSpriteIsNull && Graphic is Picture picture)
            picture.Sprite = sprite;
        Graphic.Color = color;
    }
}

/// <summary>Something that is there only while its thumbnail is locked, or only when it is not.</summary>
public sealed record ObjectStruct(Node Node, bool ActiveWhenLocked = true)
{
    public void LockImmediately() => Node.Active = ActiveWhenLocked;

    public void UnlockImmediately() => Node.Active = !ActiveWhenLocked;
}

/// <summary>Switches a thumbnail between its locked and its unlocked look.</summary>
public abstract class ThemeSwitch : Component
{
    public ImageStruct[] LockImages { get; init; } = [];

    public ObjectStruct[] LockObjects { get; init; } = [];

    public void SetAsLocked()
    {
        Array.ForEach(LockImages, static image => image.LockImmediately());
        Array.ForEach(LockObjects, static part => part.LockImmediately());
    }

    public void SetAsUnlocked()
    {
        Array.ForEach(LockImages, static image => image.UnlockImmediately());
        Array.ForEach(LockObjects, static part => part.UnlockImmediately());
    }
}

/// <summary>The look of a place to choose.</summary>
public sealed class BackgroundTheme : ThemeSwitch;

/// <summary>The look of a skin to choose.</summary>
public sealed class CharacterSkinTheme : ThemeSwitch;
