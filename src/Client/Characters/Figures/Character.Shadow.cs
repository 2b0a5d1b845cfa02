using Engine;

// The shadow that the light throws, or a dark spot on the ground in its place.
public partial class Character
{
    private readonly List<Renderer> withoutShadow = [];

    /// <summary>The dark spot, for a character without <see cref="enablePlanarShadow"/>.</summary>
    public SceneObject? shadowPrefab;
    public Vector3 shadowOffset;
    public float shadowScale = 1f;

    /// <summary>The shadow comes from the light, not from a spot on the ground.</summary>
    public bool enablePlanarShadow = true;

    [Data]
    private bool shadowAvaiable = true;

    /// <summary>The spot on the ground, if it has one.</summary>
    public Shadow? shadow { get; private set; }

    public void EnableShadow(bool enabled)
    {
        if (shadowAvaiable)
            shadow.OrNone()?.SceneObject.SetActive(enabled);

        if (!enabled && withoutShadow.Count == 0)
        {
            SceneObject.GetComponentsInChildren(withoutShadow, includeInactive: true);
            withoutShadow.RemoveAll(static renderer => !renderer.CastsShadows);
        }
        foreach (Renderer renderer in withoutShadow)
            renderer.CastsShadows = enabled;
        if (enabled)
            withoutShadow.Clear();
    }

    /// <summary>The spot stays hidden for as long as it isn't available.</summary>
    public void SetShadowAvailable(bool available)
    {
        shadowAvaiable = available;
        if (!available)
            shadow.OrNone()?.SceneObject.SetActive(false);
    }

    private void MakeShadow()
    {
        if (enablePlanarShadow || !shadowPrefab.IsAlive())
            return;
        SceneObject spot = shadowPrefab.Copy();
        spot.Transform.AttachToParent(Transform);
        shadow = spot.GetComponent<Shadow>();
        shadow?.Setup(this, shadowOffset, shadowScale);
    }
}
