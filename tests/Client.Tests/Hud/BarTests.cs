/*
 * Checks the numbers and states behind HP bars: the split into layers, the cast bar, the opening
 * animation and the shield. HpLayers is tested as a plain calculation, while the other tests copy
 * a HUD template, call its component and read the child objects or the material. Time matters to
 * the opening animation, during which updates to the widget are dropped, so those tests send the
 * same values before and after it ends.
 */
using Engine;

/// <summary>Bars above heads and in panels.</summary>
public class BarTests : HudTest
{
    /// <summary>
    /// 3500 HP in layers of 1000 are 500 in the current layer with 3 full ones below. The top layer
    /// may be smaller: of 5500 HP it holds 500, so 5200 gives 200 / 500 over 5. A size of 0 means a
    /// single layer.
    /// </summary>
    [Theory]
    [InlineData(3500, 5000, 1000, 500, 1000, 3)]
    [InlineData(4200, 5000, 1000, 200, 1000, 4)]
    [InlineData(5000, 5000, 1000, 1000, 1000, 4)] // A full layer counts as full, not as an empty next one.
    [InlineData(5200, 5500, 1000, 200, 500, 5)]
    [InlineData(1000, 5000, 1000, 1000, 1000, 0)]
    [InlineData(300, 500, 1000, 300, 500, 0)]
    [InlineData(3500, 5000, 0, 3500, 5000, 0)]
    [InlineData(0, 0, 1000, 0, 0, 0)]
    public void Many_HP_lie_in_layers(int hp, int maxHP, int size, int current, int maximum, int below) =>
        Assert.Equal(new HpLayers(current, maximum, below), HpLayers.Of(hp, maxHP, size));

    /// <summary>
    /// The bar shows while 0 &lt; frame &lt;= total, so the last frame still counts and a total of
    /// 0 shows nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 10, false)]
    [InlineData(5, 10, true)]
    [InlineData(100, 100, true)]
    [InlineData(101, 100, false)]
    [InlineData(1, 0, false)]
    public void A_cast_shows_until_its_moment(float frame, float total, bool isShown)
    {
        CharacterHeadInfo info = Add("Hud/CharInfo").GetComponent<CharacterHeadInfo>()!;
        info.SetCast(frame, total);
        Assert.Equal(isShown, info.SceneObject.FindDescendant("Cast")!.ActiveSelf);
    }

    [Fact]
    public void A_bar_that_opens_is_left_alone_until_it_is_full()
    {
        CharacterHeadInfo info = Add("Hud/CharInfo").GetComponent<CharacterHeadInfo>()!;
        ProgressBar bar = info.SceneObject.FindDescendant("HP")!.GetComponent<ProgressBar>()!;
        // The bar grows to 0.5 within about a second, so it stands near 0.25 after half a second,
        // whatever SetHP says meanwhile.
        info.StartOpenAnimation(0.5f, "HP", null);
        Wait(0.5f);
        info.SetHP(100, 100);
        Assert.Equal(0.25f, bar.Value, 0.02f);
        Wait(0.6f);
        // It ends at 0.5 and not at 1: the earlier SetHP was dropped, not kept for later. HP count
        // again from the next call.
        Assert.Equal(0.5f, bar.Value, 0.001f);
        info.SetHP(100, 100);
        Assert.Equal(1f, bar.Value);
        // A maximum of 0 gives an empty bar instead of a division by zero.
        info.SetHP(1, 0);
        Assert.Equal(0f, bar.Value);
    }

    [Fact]
    public void While_a_bar_opens_the_armour_and_the_class_wait_as_well()
    {
        CharacterHeadInfo info = Add("Hud/CharInfo").GetComponent<CharacterHeadInfo>()!;
        SceneObject armor = info.SceneObject.FindDescendant("ArmorHP")!;
        Sprite kind = info.SceneObject.FindDescendant("ClassType")!.GetComponent<Sprite>()!;
        info.StartOpenAnimation(0.5f, "HP", null);
        // The same two calls run during and after the animation, so the difference comes from the
        // animation alone: first no armour and no sprite, then 1 / 4 = 0.25.
        Tell();
        Assert.Equal((false, null), (armor.ActiveSelf, kind.AtlasSprite));
        Wait(1.1f);
        Tell();
        Assert.Equal((true, 0.25f), (armor.ActiveSelf, armor.GetComponent<ProgressBar>()!.Value));
        Assert.NotNull(kind.AtlasSprite);
        info.SetArmorHP(0, 0);
        Assert.False(armor.ActiveSelf);

        void Tell()
        {
            info.SetArmorHP(1, 4);
            info.SetClassType(2);
        }
    }

    /// <summary>
    /// 0.5 + 0.3 fits into the bar, so both values reach the material as they are. 0.8 + 0.4 = 1.2
    /// doesn't: the HP shrink to 0.8 / 1.2, about 0.67, the shield value becomes 1 and _IsOver is
    /// set.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.3f, 0.5f, 0.3f, 0f)]
    [InlineData(0.8f, 0.4f, 0.8f / 1.2f, 1f, 1f)]
    public void A_shield_stands_behind_the_HP_or_over_their_end(
        float hp,
        float shield,
        float drawn,
        float end,
        float over
    )
    {
        HpBar bar = Add("Hud/InfoPanel").FindDescendant("Progress")!.GetComponent<HpBar>()!;
        Material material = bar.GetComponent<Sprite>()!.Material!;
        (bar.hpRate, bar.sheildRate) = (hp, shield);
        bar.UpdateMaterial(material);
        Assert.Equal(
            (drawn, end, over),
            (material.GetFloat("_Hp"), material.GetFloat("_Shield"), material.GetFloat("_IsOver"))
        );
        Assert.Empty(Logged);

        (bar.hpRate, bar.sheildRate) = (0f, 0f); // Struck down: the bar is empty.
        // The same material is used again, so the values of the first call must be overwritten and
        // not just left alone when both rates are 0.
        bar.UpdateMaterial(material);
        Assert.Equal((0f, 0f), (material.GetFloat("_Shield"), material.GetFloat("_IsOver")));
    }
}
