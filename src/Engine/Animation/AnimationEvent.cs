namespace Engine;

/// <summary>A moment of a clip at which the animated object gets the message <see cref="Function"/> with <see cref="Text"/>.</summary>
public sealed record AnimationEvent(string Function, string Text, float Time);
