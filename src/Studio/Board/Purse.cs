namespace Solvira.Studio.Board;

/// <summary>What a player owns beside the things on the board.</summary>
internal sealed class Purse(GameSettings game, Levels levels)
{
    private int _experience;
    private double _refilled;

    public double Energy { get; set; } = 100;

    public int Coins { get; set; }

    public int Diamonds { get; set; }

    public int Level { get; private set; } = 1;

    /// <summary>Lets energy grow back up to its cap. What was won beyond the cap stays.</summary>
    public void Refill(double now)
    {
        if (Energy < game.EnergyCap)
            Energy = Math.Min(game.EnergyCap, Energy + (now - _refilled) / game.EnergyRestoreTime);
        _refilled = now;
    }

    public void Learn(int experience)
    {
        _experience += experience;
        while (_experience >= 100 * Level)
        {
            _experience -= 100 * Level++;
            Energy += levels.Of("EnergyReward");
            Coins += levels.Of("CoinReward");
            Diamonds += levels.Of("DiamondReward");
        }
    }
}
