/*
 * Checks that layer numbers, layer masks and attack state names agree with one another. The
 * constructor prepares the world first, so that layers can be looked up by name.
 */
using Engine;

public class ConstantTests : WorldTest
{
    public ConstantTests() => ClientStart.Prepare(World);

    /// <summary>
    /// A shift of an int uses only the low five bits of its count, so -1 acts like 31.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(31, int.MinValue)]
    [InlineData(-1, int.MinValue)]
    public void Layers_have_bits(int layer, int bit) => Assert.Equal(bit, GameLayer.MB(layer));

    [Fact]
    public void Every_layer_has_a_name_and_a_number_of_its_own()
    {
        string[] names = [.. typeof(GameLayer.Name).GetFields().Select(field => (string)field.GetRawConstantValue()!)];
        // A name that is not found gives a negative number and is filtered out, so the counts
        // agree only if each name has a different layer.
        Assert.Equal(names.Length, names.Select(Layers.Find).Where(layer => layer >= 0).Distinct().Count());
        Assert.Equal((Layers.UI, Layers.Default), (GameLayer.ID.UI, GameLayer.ID.Default));
        Assert.Equal(
            LayerMask.Of("UI", "UIAvatar", "UIDebug", "Cutscene"),
            (LayerMask)GameLayer.Bit.InvalidToPlanarRef
        );
    }

    [Fact]
    public void Attack_states_are_found_by_their_exact_names()
    {
        // An unknown name gives 0, an unknown number empty text.
        Assert.Equal(
            (3, 0),
            ((int)GameConsts.AttackStates.GetID("Attack03"), (int)GameConsts.AttackStates.GetID("attack03"))
        );
        Assert.Equal(("Attack06", ""), (GameConsts.AttackStates.GetName(6), GameConsts.AttackStates.GetName(7)));
        Assert.False(GameConsts.AttackStates.IsAttackState("Attack"));
    }
}
