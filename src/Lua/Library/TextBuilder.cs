using System.Text;

namespace Lua;

/// <summary>
/// Puts a script's string together at the script's cost, so that it ends in time if the string grows beyond all measure.
/// </summary>
internal sealed class TextBuilder(LuaState state, int expectedLength = 16)
{
    private const int CharactersPerStep = 8;
    private const int MaxUnpaid = 4096;

    /// <summary>To append a short part takes as long as so many characters of a long one.</summary>
    private const int CharactersPerPart = 32;

    private readonly StringBuilder text = new(Math.Min(expectedLength, MaxUnpaid));

    /// <summary>The characters that haven't been charged yet.</summary>
    private int unpaid;

    public void Append(char c)
    {
        if (++unpaid > MaxUnpaid)
            Pay(1);
        text.Append(c);
    }

    public void Append(string part)
    {
        unpaid += CharactersPerPart + part.Length;
        if (unpaid > MaxUnpaid)
            Pay(part.Length);
        text.Append(part);
    }

    public void Append(string source, int start, int length)
    {
        unpaid += CharactersPerPart + length;
        if (unpaid > MaxUnpaid)
            Pay(length);
        text.Append(source, start, length);
    }

    public LuaString Finish()
    {
        state.SpendOnString((long)text.Length + unpaid);
        return new LuaString(text.ToString());
    }

    private void Pay(int next)
    {
        state.CheckStringLength((long)text.Length + next);
        state.Spend(unpaid / CharactersPerStep);
        unpaid = 0;
    }
}
