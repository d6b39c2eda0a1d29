using Solvira.UI.Audio;
using Solvira.UI.Effects;
using Tavrel.Game.Field;

namespace Tavrel.Core.FieldElements;

/// <summary>
/// What a merge looks and sounds like: light, scraps of paper, neighbours that give way, and a tone that climbs as long as
/// one merge follows the other.
/// </summary>
public sealed class MergePop
{
    private const double ChainTime = 2;
    private const float FlashTime = .2f;

    /// <summary>Half tones above the first. They fit the music of every place.</summary>
    private static readonly int[] Scale = [0, 2, 5, 7, 12, 14, 17];

    private double _last = double.NegativeInfinity;
    private int _step;

    /// <param name="cell">Where the new element lies.</param>
    /// <param name="level">How far it is in its chain: better things come with more ado.</param>
    /// <param name="neighbours">The cells around it.</param>
    public void Play(FieldCellComponent cell, int level, IEnumerable<FieldCellComponent> neighbours)
    {
        Vector2 middle = cell.Node.WorldCenter;
        foreach (FieldCellComponent neighbour in neighbours)
            neighbour.FieldElementPresenter?.Body.Nudge(Vector2.Normalize(neighbour.Node.WorldCenter - middle) * 170);
        Light(cell.ObjectContainer, level);
        Sound(cell.Stage.Clock.UnscaledTime);
    }

    private static void Light(Node place, int level)
    {
        float size = place.Size.X;
        Node light = new("MergePop", Place.Middle(size, size))
        {
            new Canvas { OverrideSorting = true, Order = FieldRenderSortingOrders.Effect },
            ParticleEffects.MergePop(8 + 2 * level),
        };
        Node flash = light.With(new Node("Flash", Place.Middle(size * 2, size * 2)) { new Picture(ElementArt.Flash) { TakesTouches = false } });
        flash.Scale = new(.5f);
        place.Add(light);
        flash.ScaleTo(1, FlashTime, Ease.OutCubic);
        flash.FadeTo(0, FlashTime, Ease.OutQuad).OnComplete(() => flash.Active = false);
        RemoveLater(light).Forget();
    }

    /// <summary>When the last scrap has fallen.</summary>
    private static async Task RemoveLater(Node light)
    {
        await Wait.Seconds(1);
        light.Destroy();
    }

    private void Sound(double now)
    {
        _step = now - _last < ChainTime ? Math.Min(_step + 1, Scale.Length - 1) : 0;
        _last = now;
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.Merge, MathF.Pow(2, Scale[_step] / 12f));
    }
}
