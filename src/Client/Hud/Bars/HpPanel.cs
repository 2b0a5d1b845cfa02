/*
 * Draws one character's HP and shield with the parts found below a transform. Show compares the
 * character's values with those of its last call and, when they differ, splits the HP into layers,
 * colours them and writes the amounts. ShowHP and ShowShield replace the displayed numbers between
 * such calls without touching the compared ones. All three end in ShowAmounts, which reads only
 * the layers and shield fields, so these must be set before it runs.
 */
using Engine;

/// <summary>Shows a character's HP in a panel, as layers in changing colours, with a shield behind them.</summary>
public sealed class HpPanel
{
    private readonly Label? hpLabel;
    private readonly Label? hpBarAmount;
    private readonly ProgressBar? hpProBar;
    private readonly Sprite? hpProSprite;
    private readonly Sprite? hpProBarBg;
    private readonly HpBar? hpBar;
    private readonly UISplitGrid? ticks;
    private readonly bool showsShield;

    private HpLayers layers;
    private int shield;
    /// <summary>
    /// The character's values at the last Show, which may differ from the displayed ones after
    /// ShowHP or ShowShield. Null makes the next Show update everything.
    /// </summary>
    private (int HP, int MaxHP, int LayerSize, int Shield)? shown;

    /// <summary>
    /// Parts that the panel lacks stay null and their updates are skipped. Without a shield bar,
    /// Show counts every shield as 0.
    /// </summary>
    public HpPanel(Transform top)
    {
        hpLabel = top.Find("Label")?.GetComponent<Label>();
        hpBarAmount = top.Find("Amount")?.GetComponent<Label>();
        Transform? progress = top.Find("Progress");
        hpProBar = progress?.GetComponent<ProgressBar>();
        hpProSprite = progress?.GetComponent<Sprite>();
        hpBar = progress?.GetComponent<HpBar>();
        hpProBarBg = progress?.Find("Bg")?.GetComponent<Sprite>();
        ticks = top.Find("Ticks")?.GetComponent<UISplitGrid>();
        ProgressBar? shieldBar = top.Find("Shield")?.GetComponent<ProgressBar>();
        showsShield = shieldBar != null;
        shieldBar?.Value = 0f;
    }

    private static UIGlobalSettings.CommonBattleUISetting Looks => UIGlobalSettings.Looks.commonBattleUISetting;

    /// <summary>Clears the cached values, so that everything is updated for another character.</summary>
    public void Reset() => shown = null;

    public void Show(FightableCharacter character, int layerSize, bool hasColors)
    {
        int shieldNow = showsShield ? FindShield(character) : 0;
        var now = (character.curHP, character.maxHP, layerSize, shieldNow);
        if (now == shown)
            return;
        // When only the shield changed, the layers are left alone, so that values set by ShowHP
        // aren't overwritten. The same holds the other way round for the shield below.
        bool hasNewHP =
            shown is not { } last || (last.HP, last.MaxHP, last.LayerSize) != (now.curHP, now.maxHP, layerSize);
        if (shown?.Shield != shieldNow)
            shield = shieldNow;
        shown = now;
        if (hasNewHP)
            ShowLayers(HpLayers.Of(character.curHP, character.maxHP, layerSize), hasColors);
        ShowAmounts();
    }

    /// <returns>Whether the shown values changed.</returns>
    public bool ShowHP(int current, int maximum)
    {
        if ((current, maximum) == (layers.Current, layers.Maximum))
            return false;
        // The number of layers below stays as it was, so ShowHP changes neither the layer count
        // nor the colours.
        layers = layers with { Current = current, Maximum = maximum };
        ShowAmounts();
        return true;
    }

    /// <returns>Whether the shown value changed.</returns>
    public bool ShowShield(int amount)
    {
        if (amount == shield)
            return false;
        shield = amount;
        ShowAmounts();
        return true;
    }

    public void Paint(Color color) => hpProSprite?.Color = color;

    private static int FindShield(FightableCharacter character)
    {
        int sum = 0;
        foreach (StatusEffectNameSpace.StatusEffect effect in character.statusController?.GetAllStatuses() ?? [])
            sum += effect.shieldLogic?.remainShield ?? 0;
        return sum;
    }

    private void ShowLayers(HpLayers layers, bool hasColors)
    {
        this.layers = layers;
        // Counts the top layer too, but passes 0 for a single layer: 250 HP in layers of 100 leave
        // 2 below and give 3.
        if (hpBarAmount is { SceneObject.ActiveSelf: true })
            hpBarAmount.Text = CharacterInfoUIHandler.FormattedCount.Get(layers.Below > 0 ? layers.Below + 1 : 0);
        if (hasColors)
            PaintLayers();
    }

    /// <summary>Colours the top layer and the one below it, each with the next colour of the list.</summary>
    private void PaintLayers()
    {
        Color[] colors = Looks.hpBarColors;
        if (colors.Length == 0)
            return;
        // The colours repeat: with 3 colours and 4 layers below, the top layer gets colour 1 and
        // the one under it colour 0.
        int layer = layers.Below % colors.Length;
        hpProSprite?.Color = colors[layer];
        // With a single colour, the lower layer would look just like the top one, so the
        // background colour is used instead.
        bool hasLayerBelow = layers.Below > 0 && colors.Length > 1;
        hpProBarBg?.Color = hasLayerBelow ? colors[(layers.Below - 1) % colors.Length] : Looks.hpBarBgColor;
    }

    private void ShowAmounts()
    {
        (int current, int maximum, _) = layers;
        // The order of the values differs: the maximum comes second without a shield, but third
        // with one.
        hpLabel?.Text =
            shield < 1
                ? Localization.Fill(nameof(Looks.hpBarFormatStr), Looks.hpBarFormatStr, current, maximum)
                : Localization.Fill(
                    nameof(Looks.hpBarFormatStrWithShield),
                    Looks.hpBarFormatStrWithShield,
                    current,
                    shield,
                    maximum
                );
        // The scale grows when HP and shield together exceed the maximum, so that both fit: 80 HP
        // and a shield of 50 with a maximum of 100 give a total of 130 and rates of about 0.62 and
        // 0.38.
        int total = Math.Max(maximum, current + shield);
        ticks?.OnMaxValueChanged(total);
        if (hpBar != null)
        {
            hpBar.hpRate = total < 1 ? 0f : (float)current / total;
            hpBar.sheildRate = total < 1 ? 0f : (float)shield / total;
        }
        else
        {
            // A plain progress bar has no part for the shield, so its scale is the maximum alone.
            hpProBar?.Value = maximum < 1 ? 0f : (float)current / maximum;
        }
    }
}
