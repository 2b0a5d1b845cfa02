/*
 * Describes one animator parameter that a state writes and may reset on entering or finishing. The
 * hash in nameID must be filled first, by ConvertNameID or SetNameID; while it is 0,
 * SetAnimatorValue, OnEnterResetValue and ResetValue do nothing. SetAnimatorValue also notes the
 * value it overwrites, in the old field for that type.
 */
using Engine;

public enum AnimVarType
{
    Float,
    Integer,
    Boolean,
    Triger,
    BlendX,
    BlendY,
}

/// <summary>A parameter that a state sets on an animator.</summary>
[Data]
public class AnimatorVariable
{
    public string name = "";
    public AnimVarType varType;
    public bool booleanOrTrigerValue;
    public int intValue;
    public float floatValue;
    /// <summary>
    /// The two switches work in opposite ways: left at false, this one lets ResetValue act, whereas
    /// resetOnEnter has to be true for OnEnterResetValue to act.
    /// </summary>
    public bool notResetOnFinish;
    public bool resetOnEnter;

    private int nameID;

    /// <summary>The value that the animator had before.</summary>
    public int oldiValue { get; private set; }
    public float oldfValue { get; private set; }
    public bool oldbValue { get; private set; }

    /// <summary>
    /// Computes the hashes by which the animator finds its parameters. One without a hash is never set.
    /// </summary>
    public static void ConvertNameID(List<AnimatorVariable> list)
    {
        foreach (AnimatorVariable variable in list)
        {
            // A hash that is already there is kept, so repeated calls are cheap, but a name
            // changed afterwards has no effect.
            if (variable.nameID == 0)
                variable.nameID = Animator.Hash(variable.name);
        }
    }

    public int GetNameID() => nameID;

    public void SetNameID(int id) => nameID = id;

    public void SetAnimatorValue(Animator animator)
    {
        if (nameID == 0)
            return;
        switch (varType)
        {
            case AnimVarType.Integer:
                oldiValue = animator.GetInt(nameID);
                animator.SetInt(nameID, intValue);
                break;
            case AnimVarType.Boolean:
                oldbValue = animator.GetBool(nameID);
                animator.SetBool(nameID, booleanOrTrigerValue);
                break;
            // A trigger has no value to read, so no old one is noted.
            case AnimVarType.Triger:
                animator.SetTrigger(nameID);
                break;
            // Covers Float, BlendX and BlendY, which are all float parameters.
            default:
                oldfValue = animator.GetFloat(nameID);
                animator.SetFloat(nameID, floatValue);
                break;
        }
    }

    public void ResetValueEx(Animator animator)
    {
        if (varType == AnimVarType.Triger)
            animator.ResetTrigger(nameID);
        else
            animator.SetFloat(nameID, 0f);
    }

    public void OnEnterResetValue(Animator animator)
    {
        if (resetOnEnter && nameID != 0)
            ResetValueEx(animator);
    }

    public void ResetValue(Animator animator)
    {
        if (!notResetOnFinish && nameID != 0)
            ResetValueEx(animator);
    }
}
