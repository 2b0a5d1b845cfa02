/*
 * Waits for one frame of the move and then shoves the suitable fighters once. DoAction picks them
 * by direction, distance and CanBeMoved; Shove turns each to face the shover, pushes it away, puts
 * it into the hit state and takes HP from it.
 */
using Lockstep.Math;

/// <summary>Pushes away the characters in front, and hurts them a little. Those that parry aren't affected.</summary>
public class ShoveState : CharacterBaseState
{
    private static readonly LFloat pushTime = 0.2f;

    public int frame;
    public LFloat reach = 1.6f;
    public LFloat push = 1.5f;
    public int damage = 12;
    public bool isAllAround;
    public string hitState = "Hurt";

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        if (!IsFrameJustMatched(frame))
            return;
        foreach (FightableCharacter other in RoomStatic.GetFightableCharacters())
        {
            LVector3 way = other.transform3D.position - character!.transform3D.position;
            // The dot product is positive for less than 90 degrees to either side of forward, so
            // somebody exactly beside the character is not in front.
            bool isBefore = isAllAround || LVector3.Dot(way, character.transform3D.forward) > 0;
            // The distance includes the difference in height, whereas the push goes along the
            // ground only.
            if (other != character && isBefore && way.magnitude <= reach && CanBeMoved(other))
                Shove(other, way.ClearYAndNormalize());
        }
    }

    private static bool CanBeMoved(FightableCharacter other) =>
        other.IsValid() && !other.ContainsInvincibleStatus(InvincibleStatusMask.ShieldParry);

    private void Shove(FightableCharacter other, LVector3 way)
    {
        other.moveAgent!.LookTo(-way);
        other.moveAgent.Move(way * push, pushTime);
        other.ChangeStateByName(hitState);
        other.ChangeHP(
            -damage,
            fightableCharacter,
            ChangeStatus.None,
            buffName: null,
            ignoreDeadState: false,
            minHP: 0
        );
    }
}
