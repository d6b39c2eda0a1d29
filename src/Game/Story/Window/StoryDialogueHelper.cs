using Solvira.Core.Story.StoryStructs;

namespace Solvira.Home.Story;

/// <summary>Something that a line can bring along besides its words. It is told first what, then when.</summary>
public abstract class StoryDialogueHelper : Component
{
    /// <summary>Ends what the last line brought and takes what the next one does. "none" and an empty text mean nothing.</summary>
    public virtual void Init(string storyId, string itemId)
    {
    }

    public virtual void Show()
    {
    }

    public virtual void Hide()
    {
    }

    protected static string[] Ids(string ids) => [.. ids.Split(", ", StringSplitOptions.RemoveEmptyEntries).Where(static id => id != "none")];
}

/// <summary>Plays the effect of a line: the ground shakes.</summary>
/// <param name="camera">What shakes.</param>
public sealed class StoryDialogueEffectHelper(Node camera) : StoryDialogueHelper
{
    private const float ShakeTime = 5;

    private string _effectId = "";
    private Tween? _effect;

    public bool IsPlaying => _effect is { IsActive: true };

    public override void Init(string storyId, string itemId)
    {
        _effect?.Kill();
        _effectId = itemId;
    }

    public override void Show()
    {
        if (_effectId is "" or "none" || IsPlaying)
            return;
        if (StoryEffectStruct.StringToEnumId.GetValueOrDefault(_effectId) == StoryEffectStruct.ItemKey.CameraShake)
            _effect = StoryEffectAnimationHelper.CameraShake(camera, ShakeTime);
        else
            Log.Warning("Effect animation not found. id: " + _effectId);
    }
}

/// <summary>The movements of effects.</summary>
public static class StoryEffectAnimationHelper
{
    /// <summary>How far the picture wanders at first.</summary>
    internal const float Strength = 19.2f;

    /// <summary>Lets a picture wander, less and less. However it ends, the picture is back where it was.</summary>
    public static Tween CameraShake(Node camera, float duration)
    {
        Vector2 rest = camera.Position;
        return camera.Change(duration, share =>
        {
            float time = (float)camera.Stage!.Clock.Time * 10;
            var offset = new Vector2(Noise.Perlin(time, 0) - .5f, Noise.Perlin(0, time) - .5f);
            camera.Position = rest + offset * (2 * Strength * MathF.Cos(share * MathF.PI / 2));
        }, Ease.Linear).OnEnd(() => camera.Position = rest);
    }
}

/// <summary>Shows a thing in front of the people while one line is read.</summary>
public sealed class StoryDialoguePopupImageHelper : StoryDialogueHelper, ITemplate
{
    private const float FadeTime = .4f;

    /// <summary>Its longer side, in shares of the screen's shorter one.</summary>
    private const float Size = 1 / 3.5f;

    private readonly Picture _popupImage = new() { Fit = PictureFit.Inside, TakesTouches = false };
    private readonly Node _popupRect;
    private string _popupImageId = "";
    private int _turn;

    private StoryDialoguePopupImageHelper() => _popupRect = new Node("Popup", Place.Middle(0, 0)) { _popupImage };

    public static Node Build()
    {
        var helper = new StoryDialoguePopupImageHelper();
        helper._popupRect.Active = false;
        return new Node("PopupImage", Place.Middle(0, 0, 0, -250)) { helper, helper._popupRect };
    }

    public override void Init(string storyId, string itemId)
    {
        _turn++;
        _popupImageId = itemId is "none" ? "" : itemId;
        _popupRect.KillTweens();
        _popupRect.Active = false;
    }

    public override void Show()
    {
        if (_popupImageId == "")
            return;
        int turn = _turn;
        AddressablesUtil.LoadAsset<Sprite>("Stories/images/Popup/" + _popupImageId, sprite =>
        {
            // The player may be a line further by now.
            if (sprite != null && IsAlive && turn == _turn)
                Show(sprite);
        });
    }

    private void Show(Sprite sprite)
    {
        _popupImage.Sprite = sprite;
        _popupRect.SizeDelta = sprite.Size * (MathF.Min(Stage.Size.X, Stage.Size.Y) * Size / MathF.Max(sprite.Size.X, sprite.Size.Y));
        _popupRect.Active = true;
        _popupRect.Alpha = 0;
        _popupRect.FadeTo(1, FadeTime, Ease.Linear);
    }
}
