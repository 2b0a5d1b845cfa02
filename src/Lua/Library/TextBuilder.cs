using System.Text;

namespace Lua;

/// <summary>
/// Builds a string and charges the work to the script meanwhile, so that the limits stop one that grows too large.
/// </summary>
internal sealed class TextBuilder(LuaState state, int expectedLength = 16)
{
    private const int CharactersPerStep = 8;
    private const int MaxUnpaid = 4096;

    /// <summary>The fixed cost of appending a part, in characters.</summary>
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
