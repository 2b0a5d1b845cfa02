using Engine;

/// <summary>A dodge that is drawn as the player steers, while it keeps its opponent in view.</summary>
public class LockDodgeState : CharacterBaseState
{
    private const float Backwards = -1f;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (player == null)
            return;
        Vector2 axis = player.InputManager.moveAxis;
        foreach (AnimatorVariable variable in animatorValues)
        {
            if (variable.varType == AnimVarType.BlendY)
                variable.floatValue = axis == Vector2.Zero ? Backwards : axis.y;
            else if (variable.varType == AnimVarType.BlendX)
                variable.floatValue = axis.x;
        }
    }
}
