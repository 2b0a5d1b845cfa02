using Engine;

/// <summary>Lets light run over a sprite from time to time, or greys it out.</summary>
public class UIEffect : Component
{
    private const string ShaderName = "Custom/Kv/UIEffect";

    private Sprite? sprite;
    private Material? mat;

    private bool isFlowPre;
    private bool isFlowUpdate;
    private bool isActiveFlow;
    private float timeStart;

    /// <summary>Uses the interval and number from here, not those of the panels' settings.</summary>
    public bool overrideGlobalSetting;

    /// <summary>Seconds between two bursts of light.</summary>
    public float timeInteval = 5f;

    /// <summary>How often light runs over the sprite in a burst.</summary>
    public int flowTimes = 2;

    /// <summary>Widths a second; below 0 the light runs to the right.</summary>
    public float speedX = -0.4f;

    public float speedY;
    public bool isGray;
    public bool isFlow;

    /// <summary>Lets light run over the widget now.</summary>
    public void FlowStart()
    {
        isFlowUpdate = true;
        BeginPhase(isBurst: true);
    }

    public void FlowEnd() => isFlowUpdate = isActiveFlow = false;

    protected override void OnCreated()
    {
        sprite = SpriteMaterials.FindSprite(this);
        if (sprite == null)
            return;
        if (!overrideGlobalSetting)
        {
            timeInteval = UIGlobalSettings.Looks.uiEffectSetting.timeInteval;
            flowTimes = UIGlobalSettings.Looks.uiEffectSetting.flowTimes;
        }
        mat = new(World.Graphics.FindShader(ShaderName), SceneObject.Name);
        sprite.Material = mat;
        sprite.BeforeDraw = UpdateMaterial;
    }

    protected override void OnEnabled()
    {
        if (isFlowUpdate)
            BeginPhase(isBurst: true);
    }

    protected override void OnFrame()
    {
        if (isFlow != isFlowPre)
        {
            isFlowPre = isFlow;
            if (isFlow)
                FlowStart();
            else
                FlowEnd();
        }
        float phaseTime = isActiveFlow ? flowTimes / MathF.Abs(speedX) : timeInteval;
        if (isFlowUpdate && World.SceneTime - timeStart > phaseTime)
            BeginPhase(!isActiveFlow);
    }

    protected override void OnDestroyed()
    {
        sprite.OrNone()?.BeforeDraw = null;
        mat?.Destroy();
    }

    private void BeginPhase(bool isBurst)
    {
        isActiveFlow = isBurst;
        timeStart = World.SceneTime;
    }

    private void UpdateMaterial(Material material)
    {
        TellPlace(material);
        material.SetFloat("_SpeedX", speedX);
        material.SetFloat("_SpeedY", speedY);
        material.SetFloat("_IsGray", isGray ? 1f : 0f);
        material.SetFloat("_IsFLow", isActiveFlow ? 1f : 0f);
        material.SetFloat("_TimeStart", timeStart);
    }

    /// <summary>
    /// Sets two vectors that map a position in the world to one on the widget, from 0 to 1. So the light moves evenly,
    /// even over sprites of which parts are stretched.
    /// </summary>
    private void TellPlace(Material material)
    {
        Rect area = sprite!.Area;
        Matrix4x4 toWidget = sprite.Transform.WorldToLocal;
        float width = area.width;
        float height = area.height;
        material.SetVector(
            "_Across",
            new(toWidget.m00 / width, toWidget.m01 / width, toWidget.m02 / width, (toWidget.m03 - area.x) / width)
        );
        material.SetVector(
            "_Up",
            new(toWidget.m10 / height, toWidget.m11 / height, toWidget.m12 / height, (toWidget.m13 - area.y) / height)
        );
    }
}
