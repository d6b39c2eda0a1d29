using Tavrel.Game.Rules;

namespace Tavrel.Game.Helpers;

/// <summary>Applies the rules of charging to the generators of the board. Nothing here pays, saves or tells anybody.</summary>
public static class FieldGeneratorElementExtensions
{
    private static long Now => Stage.Current.Clock.UtcNow.ToUnixTimeSeconds();

    private static ElementGeneratorSettings Settings(IFieldElement generator) => generator.ConfigParameters.ElementConfig.GeneratorSettings;

    /// <summary>Brings opening and charging up to the present.</summary>
    public static void UpdateGenerator(this IFieldElement generator)
    {
        if (generator.GeneratorParameters is not { } parameters)
            return;
        if (generator.GeneratorOpenParameters is { IsOpening: true } opening)
        {
            long left = Settings(generator).OpenTime - (Now - opening.StartOpeningTime);
            if (left > 0)
            {
                opening.RemainingTime.Value = left;
                return;
            }

            generator.GeneratorOpenParameters = null;
        }

        parameters.Charge = parameters.Charge.At(Now, Settings(generator).ChargeRules);
    }

    /// <summary>
    /// Takes a charge for a drop. False: there was none, or the generator is used up now. Null: it is no generator that drops.
    /// </summary>
    public static bool? TryGenerate(this IFieldElement generator)
    {
        if (generator.GeneratorParameters is not { } parameters)
            return null;
        GeneratorCharge charge = parameters.Charge;
        bool stays = charge.TryDrop(Now, Settings(generator).ChargeRules);
        parameters.Charge = charge;
        return stays;
    }

    /// <summary>Adds charges, and begins the next one.</summary>
    public static void ChargeGenerator(this IFieldElement generator, int count)
    {
        if (generator.GeneratorParameters is { } parameters)
            parameters.Charge = parameters.Charge.Add(count, 0, Now, Settings(generator).ChargeRules);
    }

    /// <summary>Whether the wait of an empty generator can be shortened.</summary>
    public static bool CanCharge(this IFieldElement? generator) =>
        generator is { InfoParameters.IsBlocked: false, GeneratorParameters.Charge: { IsCharging: true, Available: <= 0 } charge }
        && charge.Limit(Settings(generator).ChargeRules) > 0;

    /// <summary>The price of skipping the wait: one for each minute that has begun.</summary>
    public static int SkipChargeDiamondAmount(this IFieldElement? generator) =>
        (int)MathF.Ceiling(Math.Max(0, generator?.GeneratorParameters?.MinDropChargeTime.Value ?? 0) / 60);

    /// <summary>Makes an empty generator usable at once.</summary>
    public static void SkipCharging(this IFieldElement generator)
    {
        if (generator.GeneratorParameters is { } parameters)
            parameters.Charge = parameters.Charge.SkipToMinimum(Now, Settings(generator).ChargeRules);
    }

    /// <summary>Skips time for an advert, after which the generator has at least one charge.</summary>
    public static void ChargeByAdReward(this IFieldElement generator, int seconds)
    {
        if (generator.GeneratorParameters is not { } parameters)
            return;
        string name = $"[AdCharge] {generator.ConfigParameters.ElementConfig.Id} @{generator.InfoParameters.LogicPosition}";
        ChargeRules rules = Settings(generator).ChargeRules;
        if (!parameters.Charging)
            Log.Info($"{name} 충전 중이 아니라 보상 미적용");
        else if (parameters.Charge.Limit(rules) == 0)
            Log.Info($"{name} 잔여 생산량 없음(누적 배출 {parameters.DroppedElements}/{rules.Life})");
        else
            parameters.Charge = parameters.Charge.Skip(seconds, Now, rules).Release(rules);
    }

    /// <summary>Shortens an opening that has begun.</summary>
    public static void TrySkipOpeningTime(this IFieldElement generator, float seconds)
    {
        if (generator.GeneratorOpenParameters is { IsOpening: true } opening)
            opening.RemainingTime.Value -= seconds;
    }

    /// <summary>Moves the charging on as if seconds had passed.</summary>
    public static void TrySkipChargingTime(this IFieldElement generator, float seconds)
    {
        if (generator.GeneratorParameters is { } parameters)
            parameters.Charge = parameters.Charge.Skip(seconds, Now, Settings(generator).ChargeRules);
    }

    /// <summary>What the generator drops next, or null when it makes nothing.</summary>
    public static GeneratableElement? GetCandidateToGenerate(this IFieldElement generator) =>
        WeightedChoice.Pick(Settings(generator).GenerateItems, static product => product.Possibility);
}
