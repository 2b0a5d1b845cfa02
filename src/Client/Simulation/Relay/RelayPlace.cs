using System.Globalization;
using Engine;

/// <summary>
/// The player slot of this window in a relay's battle, and the secret with which the relay recognises it. Both are
/// stored in the preferences, so that the player can rejoin after closing the window or a crash.
/// </summary>
internal sealed class RelayPlace(Preferences preferences)
{
    private static readonly string[] keys =
    [
        .. Enumerable
            .Range(1, RelayProtocol.MaxPlayers)
            .Select(static number => GameSettings.MakeKey($"RelayPlace{number}")),
    ];

    private Entry? known;
    private string key = "";

    /// <summary>The lock on the entry. Two windows with the same secret would disconnect each other.</summary>
    private IDisposable? turn;

    /// <summary>
    /// The secret of a stored slot that suits the player and isn't used by another window; 0 if there is none.
    /// </summary>
    /// <param name="wanted">The acceptable slots; empty for any.</param>
    public int FindSecret(string address, string player, int[] wanted)
    {
        if (known == null && TryHold(entry => entry?.IsFor(address, player, wanted) == true))
            known = Read(key);
        return known?.Address == address ? known.Secret : 0;
    }

    /// <summary>Stores the slot assigned by the relay. If no entry can be locked, only this window knows it.</summary>
    public void Keep(string address, string player, int place, int secret)
    {
        known = new(secret, place, address, player);
        if (turn != null || TryHold(static entry => entry == null) || TryHold(static _ => true))
            preferences.SetText(key, known.ToString());
    }

    /// <summary>Deletes the stored slot, since the player doesn't want to rejoin.</summary>
    public void GiveUp()
    {
        if (turn != null)
            preferences.Delete(key);
        LetGo();
    }

    /// <summary>Releases the entry, so that another window can use it.</summary>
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
            preferences.Refresh(); // Another window may have changed it before it was locked.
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
