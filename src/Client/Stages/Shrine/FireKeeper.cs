using Engine;

/// <summary>
/// A small game: a fire lights up when the visitor comes near, and burns down after a while. When all burn at once the
/// morning begins, and lasts until they are out.
/// </summary>
public class FireKeeper : Component
{
    private float[] burnsUntil = [];
    private bool isMorning;
    private float begun;
    private int shown = -1;

    /// <summary>Activated while they burn.</summary>
    public SceneObject[] fires = [];
    public Transform? visitor;

    /// <summary>How near the visitor has to come, in units.</summary>
    public float reach = 1.7f;

    /// <summary>Seconds.</summary>
    public float burnTime = 13f;
    public float morningTime = 12f;

    public Label? sign;

    /// <summary>Blurs the view for a moment when the morning begins.</summary>
    public NewBloom? view;

    /// <summary>Activated during the morning.</summary>
    public SceneObject? dawn;

    protected override void OnStart()
    {
        burnsUntil = new float[fires.Length];
        begun = World.Clock.Time;
    }

    protected override void OnFrame()
    {
        int burning = 0;
        for (int i = 0; i < fires.Length; i++)
        {
            Tend(i);
            burning += fires[i].ActiveSelf ? 1 : 0;
        }
        if (burning == fires.Length && !isMorning)
            BeginMorning();
        else if (burning == 0 && isMorning)
            EndMorning();
        AskForMood();
        if (burning != shown && !isMorning)
            sign?.Show("SHRINE_FIRES", burning, fires.Length);
        shown = burning;
    }

    private void Tend(int fire)
    {
        float now = World.Clock.Time;
        bool isNear = visitor.IsAlive() && Vector3.Distance(visitor.Position, fires[fire].Transform.Position) < reach;
        if (isNear && !isMorning)
        {
            if (!fires[fire].ActiveSelf)
                SoundManager.PlayAt("event:/Cast", visitor!.Position);
            burnsUntil[fire] = now + burnTime;
        }
        fires[fire].SetActive(now < burnsUntil[fire]);
    }

    private void BeginMorning()
    {
        isMorning = true;
        Array.Fill(burnsUntil, World.Clock.Time + morningTime);
        view?.StartMotionBlur(visitor!.Position, MotionBlurIntensity.Strong);
        dawn?.SetActive(true);
        SoundManager.PlayAt("event:/LevelUp", visitor!.Position);
        sign?.Show("SHRINE_MORNING", World.Clock.Time - begun);
    }

    private void EndMorning()
    {
        isMorning = false;
        dawn?.SetActive(false);
        begun = World.Clock.Time;
    }

    /// <summary>Repeated in every frame, since fog that is loaded later would miss a single call.</summary>
    private void AskForMood()
    {
        ShaderController.SetColor(isMorning ? ShaderController.ColorMode.Normal : ShaderController.ColorMode.All);
        ShaderController.SetSkyBox(isMorning ? ShaderController.SkyBoxMode.Normal : ShaderController.SkyBoxMode.Dusky);
        ShaderController.SetFog(isMorning ? ShaderController.FgMode.Normal : ShaderController.FgMode.Dusky);
    }
}
