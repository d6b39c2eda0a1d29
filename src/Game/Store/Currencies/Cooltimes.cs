using Solvira.Net;

namespace Solvira.Store;

/// <summary>From when on something can be taken again, by how it is paid for.</summary>
internal sealed class Cooltimes
{
    private readonly Dictionary<PaymentMethod, DateTime> _available = [];

    private static DateTime Now => Stage.Current.Clock.Now;

    /// <summary>Takes over what the server says. An entry that nobody understands is as good as none.</summary>
    public void Set(IEnumerable<(string? PaidBy, string? Next)> entries)
    {
        _available.Clear();
        foreach ((string? paidBy, string? next) in entries)
        {
            if (Enum.TryParse(paidBy, true, out PaymentMethod method) && ServerTime.TryParse(next, out DateTime time))
                _available[method] = time;
            else
                Log.Warning($"Nobody knows this cooltime. paid_by: {paidBy}, next_available: {next}");
        }
    }

    /// <summary>When it can be had again, or null if nobody has taken it so far.</summary>
    public DateTime? Of(PaymentMethod method) => _available.TryGetValue(method, out DateTime time) ? time : null;

    /// <summary>Whole seconds to wait; -1 when there is nothing to wait for.</summary>
    public long SecondsOf(PaymentMethod method) => Of(method) is { } time ? (long)(time - Now).TotalSeconds : -1;
}
