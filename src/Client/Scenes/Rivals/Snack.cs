using Engine;
using Lockstep.Math;

/// <summary>Food that does good to whoever comes first, and after a while grows again elsewhere.</summary>
public class Snack : Food
{
    private const int Kind = 1;

    /// <summary>In units of the simulation's clock.</summary>
    private const long TimeToGrow = 40000;

    public int number;
    public int hp = 250;

    /// <summary>How far from the middle of the scene it grows.</summary>
    public LFloat range = 11;

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        if (!IsValid())
            return;
        foreach (Player player in RoomStatic.GetRealPlayers())
        {
            if (!IsInReach(player) || !player.CheckCanGetFood(this))
                continue;
            OnPlayerEnterZone(player);
            return;
        }
    }

    public override void OnPlayerEnterZone(Player player)
    {
        player.ChangeHP(hp, null, ChangeStatus.None, null, ignoreDeadState: false, minHP: 0);
        SceneObject.SetActive(false);
        TimeInfoManager.StartLTimer(TimeToGrow, 0, Grow);
    }

    protected override void OnStart()
    {
        InitOnRuneDrop(Kind, number);
        RoomStatic.AddFood(this);
    }

    private bool IsInReach(Player player) =>
        player.IsValid()
        && (player.transform3D.position - transform3D.position).sqrMagnitude < LMath.Sqr(detectionRadius);

    private void Grow()
    {
        LVector3 place = MathHelper.LRandomForward() * UtilEx.RandomRange(LFloat.one, range);
        transform3D.position = place;
        Transform.Position = place.ToVector3();
        SceneObject.SetActive(true);
    }
}
