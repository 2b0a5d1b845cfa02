using Engine;

/// <summary>Sets the colours that all shaders of a scene share.</summary>
public class ShaderController : Component
{
    /// <summary>Characters are dark, since a panel in front of them wants the attention.</summary>
    public static bool isCharactBrightnessLower { get; set; }
}
