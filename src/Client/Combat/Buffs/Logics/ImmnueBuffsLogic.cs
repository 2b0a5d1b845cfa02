/*
 * Registers the names in one array with the character on start and takes the same ones off on
 * finish, so the array must not change in between.
 */
namespace StatusEffectNameSpace;

/// <summary>Makes the character immune to certain buffs.</summary>
public class ImmnueBuffsLogic : CharacterBaseLogic
{
    public string[] immnueBuffs = [];

    public override void OnStart()
    {
        if (effectData?.extraImmnueBuffs is { Count: > 0 } names)
        {
            // The row's names replace all of the template's, and the last one fills the places
            // left: A, B over three entries gives A, B, B.
            int count = Math.Max(names.Count, immnueBuffs.Length);
            immnueBuffs = [.. Enumerable.Range(0, count).Select(i => names[Math.Min(i, names.Count - 1)])];
        }
        foreach (string buff in immnueBuffs)
        {
            if (buff != "")
                character!.AddExtraImmnueBuff(buff);
        }
    }

    public override void OnFinish()
    {
        foreach (string buff in immnueBuffs)
        {
            if (buff != "")
                character!.RemoveExtraImmnueBuff(buff);
        }
    }

    public override bool OnUpdate() => true;
}
