using Engine;

/// <summary>
/// Shows the parts of an effect at their times and stops it after the last one. An enemy's effect is hidden while the
/// enemy is.
/// </summary>
public class EffectSequencer : Component
{
    /// <summary>An object that is shown for a while.</summary>
    [Data]
    public class ExplosionPart
    {
        /// <summary>The template; without one the part is only a pause.</summary>
        public SceneObject? gameObject;

        /// <summary>Seconds until the part shows.</summary>
        public float delay;
        public float lifeTime;

        /// <summary>The part, and with it the whole effect, stays until the effect is stopped.</summary>
        public bool loop;
        public Vector3 offset;
        public Vector3 rotation;
    }

    /// <summary>The state of a part, apart from its data, which is reset when a pooled effect is reused.</summary>
    private sealed class Showing
    {
        public SceneObject? Effect { get; set; }
        public float Time { get; set; }
        public bool HasBegun { get; set; }
    }

    private const float DefaultExtraLifetime = 0.2f;

    private Showing[] showings = [];
    private bool inited;
    private bool loop;
    private float time;
    private float lifeTime;

    public ExplosionPart[] noneParticleEffects = [];

    /// <summary>Parts keep their templates' scale, whatever the scale of this object.</summary>
    public bool keepScaleOnCreate = true;

    /// <summary>Hides the effect while the enemy that it belongs to is invisible or hides in tall grass.</summary>
    public bool cloaking = true;

    /// <summary>Whether the effect lasts until it is stopped.</summary>
    internal bool Lasts => Array.Exists(noneParticleEffects, static part => part.loop);

    /// <summary>Starts the effect, unless it is already running.</summary>
    public void Init()
    {
        if (inited)
            return;
        inited = true;
        loop = Lasts;
        time = 0f;
        lifeTime = DefaultExtraLifetime;
        Hide();
        foreach (ExplosionPart part in noneParticleEffects)
        {
            float end = part.delay + part.lifeTime;
            if (end > lifeTime)
                lifeTime = end + DefaultExtraLifetime;
        }
    }

    /// <summary>Advances the effect by one frame.</summary>
    /// <param name="root">The object that the effect follows; null if there is none any more.</param>
    public void DoUpdate(Transform? root)
    {
        if (!inited)
            return;
        float delta = World.Clock.Delta;
        for (int i = 0; i < showings.Length; i++)
            Advance(noneParticleEffects[i], showings[i], delta);
        time += delta;
        if (time >= lifeTime && !loop)
            FXManager.Instance.Stop(SceneObject);
        else if (cloaking && root?.SceneObject.GetComponentInParent<FightableCharacter>() is { } character)
            HideWith(character);
    }

    /// <summary>Stops the effect and hides all parts.</summary>
    public void DestroyReal()
    {
        inited = false;
        Hide();
    }

    /// <summary>Creates all parts in advance, so that the first playback isn't slower than later ones.</summary>
    public void PreloadFXs()
    {
        Hide();
        for (int i = 0; i < showings.Length; i++)
            showings[i].Effect ??= CreateEffect(noneParticleEffects[i], preload: true);
    }

    protected override void OnDestroyed() => inited = false;

    private void Hide()
    {
        if (showings.Length != noneParticleEffects.Length)
            showings = [.. noneParticleEffects.Select(static _ => new Showing())];
        foreach (Showing showing in showings)
        {
            showing.Time = 0f;
            showing.HasBegun = false;
            showing.Effect.OrNone()?.SetActive(false);
        }
    }

    private void Advance(ExplosionPart part, Showing showing, float delta)
    {
        showing.Time += delta;
        if (part.lifeTime <= 0f)
            return;
        if (showing.HasBegun)
        {
            if (showing.Time >= part.lifeTime && !part.loop && showing.Effect is { ActiveSelf: true } shown)
                shown.SetActive(false);
        }
        else if (showing.Time >= part.delay)
        {
            showing.HasBegun = true;
            showing.Time = 0f;
            showing.Effect = showing.Effect.OrNone() ?? CreateEffect(part, preload: false);
            showing.Effect?.SetActive(true);
        }
    }

    /// <summary>Creates a hidden part, which a pooled effect keeps.</summary>
    private SceneObject? CreateEffect(ExplosionPart part, bool preload)
    {
        if (!part.gameObject.IsAlive())
            return null;
        SceneObject effect = part.gameObject.Copy();
        Transform place = effect.Transform;
        Vector3 ownScale = place.LocalScale;
        place.SetParent(Transform);
        place.LocalPosition = part.offset;
        place.LocalEulerAngles = part.rotation;
        effect.SetLayerIncludeChildren(SceneObject.Layer);
        if (keepScaleOnCreate)
            place.LocalScale = ownScale;
        if (preload)
            effect.GetComponent<EffectSequencer>()?.PreloadFXs();
        effect.SetActive(false);
        effect.StayWithPooled();
        return effect;
    }

    private void HideWith(FightableCharacter character)
    {
        bool isFriend =
            RoomStatic.GetSelfPlayer() is { } self
            && FactionManager.Instance.IsFriendlyFaction(character.faction, self.faction);
        bool isHidden = character.cloaking || character is Player { IsGone: true };
        if (!isFriend && SceneObject.ActiveSelf == isHidden)
            SceneObject.SetActive(!isHidden);
    }
}
