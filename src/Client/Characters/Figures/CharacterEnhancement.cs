/*
 * Keeps twelve bonuses as separate fields and lets the whole set be copied, added, subtracted,
 * scaled and exchanged with scripts. The bulk methods run through positions 0 to 11 and reach the
 * fields through a private indexer, so reading and writing share one mapping. The table of keys
 * uses the same positions, which ties script names, array form and fields together. A new bonus
 * therefore needs a field, a key, an indexer case, a line in the copy from status effect data and
 * a higher count.
 */
using Engine;
using Lockstep.Math;
using Lua;

/// <summary>The bonuses that effects and scripts give a character. A ratio of 0.5 means 50% more.</summary>
[Data]
public class CharacterEnhancement
{
    /// <summary>
    /// Must match the length of the keys and the positions of the indexer, since the loops here
    /// trust it without a further check.
    /// </summary>
    public const int ATT_COUNT = 12;

    /// <summary>
    /// Must keep its zeros, because Reset copies from it when no record is given.
    /// </summary>
    public static readonly CharacterEnhancement Default = new();

    /// <summary>The keys of scripts, in the order of the array form.</summary>
    private static readonly string[] keys =
    [
        "attackValueEnh",
        "attackEnh",
        "defenceValueEnh",
        "defenceEnh",
        "attackSpeedEnh",
        "damResistEnh",
        "foodExpEnh",
        "moveSpeedEnh",
        "foodAutoPickRadiusEnh",
        "skillCDRecEnh",
        "healCoefficientEnh",
        "addHPCoefficientEnh",
    ];

    public LFloat attackValueEnh;
    public LFloat attackEnh;
    public LFloat defenceValueEnh;
    public LFloat defenceEnh;
    public LFloat attackSpeedEnh;
    public LFloat damResistEnh;
    public LFloat moveSpeedEnh;
    public LFloat foodAutoPickRadiusEnh;
    public LFloat skillCDRecEnh;
    public LFloat healCoefficientEnh;
    public LFloat addHPCoefficientEnh;
    public LFloat foodExpEnh;

    /// <summary>The bonus of that name.</summary>
    internal ref LFloat this[string key] => ref this[Array.IndexOf(keys, key)];

    /// <summary>
    /// Returns a reference, so that this[i] += x changes the field itself. The cases follow the
    /// keys, not the fields: position 6 is foodExpEnh, though it is declared last.
    /// </summary>
    private ref LFloat this[int index]
    {
        get
        {
            switch (index)
            {
                case 0:
                    return ref attackValueEnh;
                case 1:
                    return ref attackEnh;
                case 2:
                    return ref defenceValueEnh;
                case 3:
                    return ref defenceEnh;
                case 4:
                    return ref attackSpeedEnh;
                case 5:
                    return ref damResistEnh;
                case 6:
                    return ref foodExpEnh;
                case 7:
                    return ref moveSpeedEnh;
                case 8:
                    return ref foodAutoPickRadiusEnh;
                case 9:
                    return ref skillCDRecEnh;
                case 10:
                    return ref healCoefficientEnh;
                default:
                    return ref addHPCoefficientEnh;
            }
        }
    }

    /// <summary>Copies all values of another record; without one, sets all to 0.</summary>
    public void Reset(CharacterEnhancement? other = null)
    {
        other ??= Default;
        for (int i = 0; i < ATT_COUNT; i++)
            this[i] = other[i];
    }

    public void Merge(CharacterEnhancement other)
    {
        for (int i = 0; i < ATT_COUNT; i++)
            this[i] += other[i];
    }

    /// <summary>
    /// Undoes a Merge only if the other record still holds the values that were merged.
    /// </summary>
    public void Subtract(CharacterEnhancement other)
    {
        for (int i = 0; i < ATT_COUNT; i++)
            this[i] -= other[i];
    }

    /// <summary>
    /// Scales the bonus, not the total: a ratio of 0.5 times 2 becomes 1, which is 100% more.
    /// </summary>
    public void Multiply(LFloat factor)
    {
        for (int i = 0; i < ATT_COUNT; i++)
            this[i] *= factor;
    }

    /// <summary>
    /// Overwrites earlier bonuses instead of adding to them.
    /// </summary>
    public void From(StatusEffectData data)
    {
        attackValueEnh = data.attackValueEnh;
        attackEnh = data.attackEnh;
        defenceValueEnh = data.defenceValueEnh;
        defenceEnh = data.defenceEnh;
        attackSpeedEnh = data.attackSpeedEnh;
        damResistEnh = data.damResistEnh;
        foodExpEnh = data.foodExpEnh;
        moveSpeedEnh = data.moveSpeedEnh;
        foodAutoPickRadiusEnh = data.foodAutoPickRadiusEnh;
        skillCDRecEnh = data.skillCDRecEnh;
        healCoefficientEnh = data.healCoefficientEnh;
        addHPCoefficientEnh = data.addHPCoefficientEnh;
    }

    public void From(TableHandle lt)
    {
        for (int i = 0; i < ATT_COUNT; i++)
            this[i] = lt.GetLFloat(keys[i]);
    }

    /// <summary>All bonuses, in an order that scripts count on, not that of the fields.</summary>
    public LFloat[] ToArray()
    {
        var values = new LFloat[ATT_COUNT];
        for (int i = 0; i < ATT_COUNT; i++)
            values[i] = this[i];
        return values;
    }

    public void FromArray(LFloat[]? arr)
    {
        // A null array has a null length, which also differs from 12. Leaving before the loop
        // keeps the old values whole.
        if (arr?.Length != ATT_COUNT)
        {
            Log.Warning("Given data is not valid to set character enhancement!");
            return;
        }
        for (int i = 0; i < ATT_COUNT; i++)
            this[i] = arr[i];
    }
}
