using Engine;

/// <summary>Several toggles of which one is on.</summary>
internal static class Choices
{
    /// <param name="chosen">The index of the first choice; the callback gets that of each later one.</param>
    public static void Offer(this Toggle[] options, int chosen, Action<int> choose)
    {
        for (int i = 0; i < options.Length; i++)
        {
            int option = i;
            options[i].Value = option == chosen;
            options[i].Changed = toggle =>
            {
                if (toggle.Value)
                    choose(option);
            };
        }
    }
}
