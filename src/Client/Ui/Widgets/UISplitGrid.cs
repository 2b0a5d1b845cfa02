using Engine;

/// <summary>A bar of tiles that each stand for a fixed amount of HP. Its length stays the same.</summary>
public class UISplitGrid : Component
{
    private int perGridValue;
    private Sprite? targetSprite;
    private int initSpriteWidth;
    private Vector3 initSpriteScale;

    public void SetPerGridValue(int newValue, int maxValue)
    {
        EnsureCreated();
        if (newValue == perGridValue)
            return;
        perGridValue = newValue;
        UpdateGridsWithValue(maxValue);
    }

    public void OnMaxValueChanged(int maxValue) => UpdateGridsWithValue(maxValue);

    public void UpdateGridsWithValue(int maxValue)
    {
        EnsureCreated();
        if (!targetSprite.IsAlive())
            return;
        float tiles = perGridValue > 0 ? MathF.Max((float)maxValue / perGridValue, 1f) : 1f;
        targetSprite.Width = (int)(tiles * initSpriteWidth);
        targetSprite.Transform.LocalScale = initSpriteScale with { x = 1f / tiles };
    }

    /// <summary>Measures the bar before its first change.</summary>
    protected override void OnCreated()
    {
        perGridValue = UIGlobalSettings.Looks.commonBattleUISetting.hpValuePerGrid;
        targetSprite = GetComponent<Sprite>();
        initSpriteWidth = targetSprite?.Width ?? 0;
        initSpriteScale = Transform.LocalScale;
    }
}
