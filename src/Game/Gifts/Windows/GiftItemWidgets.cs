using Solvira.UI;

namespace Solvira.Home.Windows.Gift;

/// <summary>A number with its sign. Whoever shows it knows it by its id.</summary>
public abstract class GiftItemAmount : Component
{
    private readonly Label _amountText = new();
    private readonly string _before;

    private protected GiftItemAmount(string id, string before) => (ID, _before) = (id, before);

    public string ID { get; }

    public string AmountText
    {
        get;
        set
        {
            field = value;
            _amountText.Text = _before + value;
        }
    } = "";

    public bool Active { get => Node.Active; set => Node.Active = value; }

    /// <summary>Shows an amount, or nothing at all when it is none.</summary>
    public void Show(int amount) => (AmountText, Active) = ($"{amount:N0}", amount > 0);

    protected Node Dress(Sign sign, TextStyle style, float size)
    {
        Node amount = Kit.Row(10, Kit.Symbol(sign, size, sign == Sign.Experience ? null : Theme.Ink), Kit.Text(_amountText, style));
        amount.Add(this);
        return amount;
    }
}

/// <summary>What a gift does for somebody.</summary>
public sealed class GiftItemReward(string id) : GiftItemAmount(id, "+")
{
    public static Node Build(string id, Sign sign) => new GiftItemReward(id).Dress(sign, Theme.Label, 38);
}

/// <summary>What a gift costs, as the label of a button.</summary>
public sealed class GiftItemCost(string id) : GiftItemAmount(id, "")
{
    public static Node Build(string id, Sign sign) => new GiftItemCost(id).Dress(sign, Theme.SmallButton, 48);
}
