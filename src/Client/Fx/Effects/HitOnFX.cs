using Engine;

/// <summary>The effects of an attack's hits, set on a separate template.</summary>
public class HitOnFX : Component
{
    public BaseFX[] FXs = [];
    public BaseFX[] critFXs = [];
    public BaseFX[] blockFXs = [];
    public BaseFX[] breakAttackFXs = [];
    public BaseFX[] backAttackFxs = [];
}
