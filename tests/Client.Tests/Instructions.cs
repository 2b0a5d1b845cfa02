/*
 * Reads the IL of compiled methods through reflection, so that callers can see which members the
 * code uses. MethodsOf lists the methods and constructors of an assembly, and Of takes one of them
 * apart into instructions. Of relies on the table of opcodes, which gives each code's length and
 * kind of operand.
 */
using System.Reflection;
using System.Reflection.Emit;

/// <summary>What compiled code does with the members of types: which it reads, writes and calls.</summary>
internal static class Instructions
{
    /// <summary>
    /// Keyed by the code's value, which is a negative short for the codes of two bytes.
    /// </summary>
    private static readonly Dictionary<short, OpCode> codes = typeof(OpCodes)
        .GetFields(BindingFlags.Static | BindingFlags.Public)
        .Select(static field => (OpCode)field.GetValue(null)!)
        .ToDictionary(static code => code.Value);

    /// <summary>A method's instructions in their order, each with the member that it names.</summary>
    public static IEnumerable<(OpCode Code, MemberInfo? Member)> Of(MethodBase method)
    {
        // Abstract and external methods have no IL and give an empty sequence.
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } bytes)
            yield break;
        // Tokens in generic code can refer to type parameters, which can be resolved only with
        // these arguments. The check of IsGenericMethod also keeps constructors away from
        // GetGenericArguments, which they don't support.
        Type[]? ofType = method.DeclaringType is { IsGenericType: true } owner ? owner.GetGenericArguments() : null;
        Type[]? ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (int at = 0; at < bytes.Length; )
        {
            // The byte 0xFE announces a second one. FE 01, for example, becomes 0xFE01, which is
            // -511 as a short.
            OpCode code = bytes[at] == 0xFE ? codes[(short)(0xFE00 | bytes[at + 1])] : codes[bytes[at]];
            at += code.Size;
            // Types, strings and signatures are tokens too, but aren't resolved and leave the
            // member null.
            bool hasMember =
                code.OperandType is OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineTok;
            yield return (
                code,
                hasMember ? method.Module.ResolveMember(BitConverter.ToInt32(bytes, at), ofType, ofMethod) : null
            );
            // Skips the operand, or the next turn would read its bytes as a code. A switch holds a
            // count and as many targets of 4 bytes, so three targets take 16 bytes.
            at += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(bytes, at),
                _ => 4,
            };
        }
    }

    /// <summary>All code of an assembly, lambdas and property accessors included.</summary>
    public static IEnumerable<MethodBase> MethodsOf(Assembly assembly)
    {
        // DeclaredOnly leaves inherited methods to the type that declares them, so they aren't
        // listed again for each heir.
        const BindingFlags Own =
            BindingFlags.Instance
            | BindingFlags.Static
            | BindingFlags.Public
            | BindingFlags.NonPublic
            | BindingFlags.DeclaredOnly;
        return assembly
            .GetTypes()
            .SelectMany(static type => type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)));
    }
}
