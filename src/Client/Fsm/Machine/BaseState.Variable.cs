using System.Globalization;
using Engine;

public abstract partial class BaseState
{
    public enum ChangeVariableMode
    {
        ChangeTo,
        IncreaseBy,
        DecreaseBy,
    }

    /// <summary>A change to one of the machine's variables.</summary>
    public struct Variable
    {
        public ChangeVariableMode changeVariableMode;

        /// <summary>The variable's place in the machine's list.</summary>
        public int selectedIndex;

        /// <summary>The new value, or the difference to the old one; for a Boolean, 1 means true.</summary>
        public float changingValue;

        internal readonly void Apply(VantrelVariable variable) =>
            variable.value = changeVariableMode switch
            {
                ChangeVariableMode.IncreaseBy => ToText(variable.GetFloatValue() + changingValue),
                ChangeVariableMode.DecreaseBy => ToText(variable.GetFloatValue() - changingValue),
                _ when variable.IsBoolean() => changingValue == 1f ? bool.TrueString : bool.FalseString,
                _ => ToText(changingValue),
            };

        private static string ToText(float value) => value.ToString(CultureInfo.InvariantCulture);
    }

    public virtual void ChangeVars(Vantrels machine)
    {
        foreach (Variable change in variables)
        {
            if ((uint)change.selectedIndex < machine.userVariables.Length)
                change.Apply(machine.userVariables[change.selectedIndex]);
            else
                Log.Warning($"State [{name}] changes variable {change.selectedIndex}, which {machine} doesn't have");
        }
    }
}
