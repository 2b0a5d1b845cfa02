using Engine;

/// <summary>What floats above a character's head: its name, level and bars.</summary>
public class CharacterHeadInfo : Component
{
    /// <summary>One bar.</summary>
    public class Progress(SceneObject go)
    {
        public SceneObject go { get; } = go;

        /// <summary>Where the bar stops when it opens.</summary>
        public float targetValue { get; set; } = 1f;

        public void Update(double current, double maximum) { }
    }

    /// <summary>Shows the bare number.</summary>
    [NotData]
    public bool ignoreLvFmt { get; set; }

    /// <summary>Finds the parts, once.</summary>
    public void Load() { }

    public void SetName(string name) { }

    public void SetTitleName(string name) { }

    public void SetLevel(int level) { }

    public void SetClassType(int classType) { }

    public void SetHeadIcon(string icon) { }

    public void SetSkyArenaIcon(string icon) { }

    public void SetColorInfo(FightableCharacter character) { }

    public void SetColorInfo(Color? name, Color? hp, Color? resilience, Color? cast) { }

    public void SetFriendTip(FightableCharacter character) { }

    public void SetHP(double current, double maximum) { }

    /// <summary>The bar waits for the next change.</summary>
    public void OnMaxHpChanged(double maximum) { }

    public void SetResilience(double current, double maximum) { }

    public void SetCast(float currentFrame, float totalFrames) { }

    public void SetTP(float current, float maximum) { }

    public void SetArmorHP(float current, float maximum) { }

    public void SetExp(int current, int maximum) { }

    public void SetExpSprite(PlayerData playerData) { }

    /// <summary>Lets a bar fill itself up to a value.</summary>
    public void StartOpenAnimation(float target, string openType, Progress? progress) { }

    protected override void OnCreated() => Load();
}
