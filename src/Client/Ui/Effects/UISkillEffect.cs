/*
 * Gives the sprite a material of its own when created, along with a callback that copies isLiquid
 * and hight into that material before drawing, so changes to these two fields need no further
 * call. The shader and bubbleTex are read only once, in OnCreated.
 */
using Engine;

/// <summary>Shows the level of a liquid in a sprite.</summary>
public class UISkillEffect : Component
{
    private Sprite? sprite;
    private Material? mat;

    public bool isLiquid = true;

    /// <summary>The level, from 0 to 1.</summary>
    public float hight;

    public Texture? bubbleTex;
    public Shader? shader;

    protected override void OnCreated()
    {
        sprite = SpriteMaterials.FindSprite(this);
        if (sprite == null)
            return;
        if (shader == null)
        {
            Log.Warning($"[{sprite.SpriteName}]'s shader is missing");
            return;
        }
        mat = new(shader, SceneObject.Name);
        mat.SetTexture("_BubbleTex", bubbleTex);
        SpriteMaterials.TellPlace(mat, sprite);
        sprite.Material = mat;
        sprite.BeforeDraw = UpdateMaterial;
    }

    protected override void OnDestroyed()
    {
        // The sprite may be gone, or never have been found. The material was created here, so it
        // is destroyed here too.
        sprite.OrNone()?.BeforeDraw = null;
        mat?.Destroy();
    }

    private void UpdateMaterial(Material material)
    {
        material.SetFloat("_IsLiquid", isLiquid ? 1f : 0f);
        material.SetFloat("_Hight", hight);
    }
}
