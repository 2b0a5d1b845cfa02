using Engine;

// The labels of the texts and their style.
public partial class Floatix
{
    /// <summary>A rising text.</summary>
    public class Entry(Label label)
    {
        /// <summary>The real time at which the text was added.</summary>
        public float time;

        /// <summary>Seconds before the text moves.</summary>
        public float stay;

        /// <summary>The value to which later numbers are added; 0 for a text.</summary>
        public float val;
        public Vector3 targetPosition;
        public float aside;

        public Label label { get; } = label;

        public float movementStart => time + stay;
    }

    /// <summary>Null for the panels' default font.</summary>
    public Font? font;
    public int fontSize = 20;
    public Pivot pivot = Pivot.TopLeft;
    public bool isBold;
    public bool applyGradient;
    public Color gradientTop = Color.White;
    public Color gradienBottom = new(0.7f, 0.7f, 0.7f);
    public TextEffect effect;
    public Color effectColor = Color.Black;
    public Vector2 effectDistance = Vector2.One;

    /// <summary>The font that is actually used.</summary>
    public Font ambigiousFont => font.OrNone() ?? World.Ui.DefaultFont;

    private Entry CreateNewEntry()
    {
        SceneObject holder = Transform.Parent?.SceneObject ?? SceneObject;
        Label label = World.Ui.AddChild(holder, $"{counter++}").AddComponent<Label>();
        label.SceneObject.SetActive(false);
        label.Font = font;
        label.FontSize = fontSize;
        label.IsBold = isBold;
        label.HasGradient = applyGradient;
        label.GradientTop = gradientTop;
        label.GradientBottom = gradienBottom;
        label.Effect = effect;
        label.EffectColor = effectColor;
        label.EffectDistance = effectDistance;
        label.Overflow = TextOverflow.ResizeFreely;
        label.Pivot = pivot;
        label.Alignment = TextAlignment.Center;
        label.Transform.LocalScale = new(MinScale, MinScale, MinScale);
        return new(label);
    }
}
