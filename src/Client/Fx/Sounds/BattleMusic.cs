using Engine;

/// <summary>
/// The music of a battle. At the end it plays a short victory or defeat sound over quiet music, which lasts until
/// another round begins.
/// </summary>
public class BattleMusic : SceneMusic, ILaterMusic
{
    // The battle music fades out fast and the quiet music fades in slowly, so that the short sound stands out.
    private const float RestRise = 0.0006f;
    private const float BattleFall = 0.012f;

    private bool isOver;

    // The paths of sound events.
    public string victory = "";
    public string defeat = "";
    public string rest = "";
    public float restVolume = 0.5f;

    IEnumerable<string> ILaterMusic.LaterMusic => [victory, defeat, rest];

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Listen<double>(MessengerEvents.ON_BATTLE_END, OnBattleEnd);
    }

    protected override void OnFrame()
    {
        if (!isOver || RoomStatic.status.isBattleEnded)
            return;
        isOver = false;
        OnStart();
    }

    private void OnBattleEnd(double result)
    {
        isOver = true;
        if (SoundManager.Instance is not { } sounds)
            return;
        sounds.PlaySound((int)result == (int)GameConsts.BattleResultType.Win ? victory : defeat);
        sounds.PlayMusic(rest, restVolume, RestRise, BattleFall);
    }
}
