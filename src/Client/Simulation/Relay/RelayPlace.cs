using System.Globalization;
using Engine;

/// <summary>
/// The place that this window has in a relay's battle, and the secret by which the relay knows it again. The preferences keep
/// both, so that a player whose window was closed or has crashed comes back as himself.
/// </summary>
internal sealed class RelayPlace(Preferences preferences)
{
    private static readonly string[] keys =
    [
        .. Enumerable
            .Range(1, RelayGuest.MaxPlayers)
            .Select(static number => GameSettings.MakeKey($"RelayPlace{number}")),
    ];

    private Entry? known;
    private string key = "";

    /// <summary>Two windows with one secret would throw each other out, so each holds the entry that it uses.</summary>
    private IDisposable? turn;

    /// <summary>The secret of a place that suits the player and that no other window has; 0 for none.</summary>
    /// <param name="wanted">None for any.</param>
    public int FindSecret(string address, string player, int[] wanted)
    {
        if (known == null && TryHold(entry => entry?.IsFor(address, player, wanted) == true))
            known = Read(key);
        return known?.Address == address ? known.Secret : 0;
    }

    /// <summary>The relay has given this place. Where the disk can't be written only this window knows it.</summary>
    public void Keep(string address, string player, int place, int secret)
    {
        known = new(secret, place, address, player);
        if (turn != null || TryHold(static entry => entry == null) || TryHold(static _ => true))
            preferences.SetText(key, known.ToString());
    }

    /// <summary>The player doesn't want to come back.</summary>
    public void GiveUp()
    {
        if (turn != null)
            preferences.Delete(key);
        LetGo();
    }

    /// <summary>Another window may have the place from now on.</summary>
    public void LetGo()
    {
        turn?.Dispose();
        turn = null;
        known = null;
    }

    private bool TryHold(Func<Entry?, bool> suits)
    {
        preferences.Refresh();
        foreach (string each in keys)
        {
            if (!suits(Read(each)) || preferences.TryTakeTurn(each) is not { } taken)
                continue;
            preferences.Refresh(); // Another window may have changed it before it was our turn.
            if (suits(Read(each)))
            {
                (key, turn) = (each, taken);
                return true;
            }
            taken.Dispose();
        }
        return false;
    }

    private Entry? Read(string from) => Entry.Parse(preferences.GetText(from));

    private sealed record Entry(int Secret, int Place, string Address, string Player)
    {
        public static Entry? Parse(string text) =>
            text.Split(' ', 4) is [var secret, var place, var address, var player]
            && int.TryParse(secret, CultureInfo.InvariantCulture, out int secretNumber)
            && int.TryParse(place, CultureInfo.InvariantCulture, out int placeNumber)
                ? new(secretNumber, placeNumber, address, player)
                : null;

        public bool IsFor(string address, string player, int[] wanted) =>
            (Address, Player) == (address, player) && (wanted.Length == 0 || wanted.Contains(Place));

        public override string ToString() => $"{Secret} {Place} {Address} {Player}";
    }
}
