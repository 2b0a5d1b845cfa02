/*
 * When the state reaches its set frame, DoAction goes through the room's fighters and shoves each
 * valid one in front and within reach. A shove turns the target, moves it, changes its state and
 * takes HP, in that order.
 */
using Lockstep.Math;

/// <summary>Pushes away whoever stands before the figure, and hurts them a little.</summary>
public class ShoveState : CharacterBaseState
{
    private const string HitState = "Hurt";

    private static readonly LFloat pushTime = 0.2f;

    public int frame;
    public LFloat reach = 1.6f;
    public LFloat push = 1.5f;
    public int damage = 12;

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        if (!IsFrameJustMatched(frame))
            return;
        foreach (FightableCharacter other in RoomStatic.GetFightableCharacters())
        {
            LVector3 way = other.transform3D.position - character!.transform3D.position;
            // A positive dot product means less than 90 degrees off the facing direction; somebody
            // exactly beside the figure is spared.
            bool isBefore = LVector3.Dot(way, character.transform3D.forward) > 0;
            if (other != character && other.IsValid() && isBefore && way.magnitude <= reach)
                Shove(other, way.ClearYAndNormalize());
        }
    }

    private void Shove(FightableCharacter other, LVector3 way)
    {
        // The way points from the figure to the target, so its negative makes the target face the
        // one who shoves.
        other.moveAgent!.LookTo(-way);
        other.moveAgent.Move(way * push, pushTime);
        other.ChangeStateByName(HitState);
        // A loss is passed as a negative change, with this fighter as its source.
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
