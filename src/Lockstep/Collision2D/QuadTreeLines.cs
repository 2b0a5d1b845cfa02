/*
 * Rebuilds a mesh of lines from a quad tree in every late frame. The outline of the root is drawn
 * once, then a cross through each node that has children, and FlatDrawing gathers the lines until
 * MoveTo writes them to the mesh. CollisionSystem.DrawGizmos sets the tree.
 */
using Engine;
using Lockstep.Math;

namespace Lockstep.Collision2D;

/// <summary>Draws the squares of a tree.</summary>
public class QuadTreeLines : Component
{
    private readonly FlatDrawing drawing = new();
    private readonly Mesh mesh = new("Squares") { IsDynamic = true };

    public Material? material;
    public float width = 0.1f;

    [NotData]
    public BoundsQuadTree? Tree { get; set; }

    protected override void OnStart()
    {
        var renderer = SceneObject.AddComponent<MeshRenderer>();
        renderer.Mesh = mesh;
        renderer.SharedMaterials = material.IsAlive() ? [material] : [];
    }

    protected override void OnLateFrame()
    {
        // Without a tree the mesh keeps its last content.
        if (Tree == null)
            return;
        (Vector2 middle, float half) = Square(Tree.rootNode);
        // With half 75, this draws the upright sides at -75 and 75 from the middle, then the level
        // ones.
        foreach (float side in new[] { -half, half })
        {
            Line(middle + new Vector2(side, 0f), Vector2.Up * half);
            Line(middle + new Vector2(0f, side), Vector2.Right * half);
        }
        DrawQuarters(Tree.rootNode);
        drawing.MoveTo(mesh);
    }

    /// <summary>
    /// The mesh was made by this component, so it goes with it.
    /// </summary>
    protected override void OnDestroyed() => mesh.Destroy();

    private static (Vector2 Middle, float Half) Square(BoundsQuadTreeNode node) =>
        (node.Center.ToVector2(), node.BaseLength.ToFloat() / 2f);

    /// <summary>
    /// The cross of a node also forms the inner sides of its children, so leaves draw nothing.
    /// </summary>
    private void DrawQuarters(BoundsQuadTreeNode node)
    {
        if (node.Children.Count == 0)
            return;
        (Vector2 middle, float half) = Square(node);
        Line(middle, Vector2.Up * half);
        Line(middle, Vector2.Right * half);
        foreach (BoundsQuadTreeNode child in node.Children)
            DrawQuarters(child);
    }

    private void Line(Vector2 middle, Vector2 reach) => drawing.AddLine(middle - reach, middle + reach, width);
}
