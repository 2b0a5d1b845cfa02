using Engine;

/// <summary>The effects that a character's equipment brings, one for each position.</summary>
public sealed class EquipmentEffects(CharacterCustomization character)
{
    /// <summary>The effect of one piece of equipment; empty while it is loading.</summary>
    private sealed class Worn
    {
        public SceneObject? Effect { get; set; }
    }

    private readonly Dictionary<EquipFXPos, Worn> effects = [];

    /// <param name="loader">Null for equipment without an effect.</param>
    public void Change(EquipFXPos position, EquipmentFXLoader? loader)
    {
        if (effects.Remove(position, out Worn? former))
            Stop(former.Effect);
        if (loader == null)
            return;
        var worn = new Worn();
        effects.Add(position, worn);
        loader.Load(
            character.SceneObject,
            effect =>
            {
                // The equipment may have been changed while its effect was loading.
                if (effects.GetValueOrDefault(position) != worn || !character.IsAlive())
                {
                    Stop(effect);
                    return;
                }
                effect.SetLayerIncludeChildren(character.SceneObject.Layer);
                worn.Effect = effect;
            }
        );
    }

    public void StopAll()
    {
        foreach (Worn worn in effects.Values)
            Stop(worn.Effect);
        effects.Clear();
    }

    private static void Stop(SceneObject? effect) => FXManager.Instance.Stop(effect);
}
