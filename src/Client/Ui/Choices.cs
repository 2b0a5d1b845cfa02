using Engine;

/// <summary>Several toggles of which one is on.</summary>
internal static class Choices
{
    /// <param name="chosen">Counts from 0, as what is chosen does.</param>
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
