using Engine;

/// <summary>Fits the picture to what the device can do.</summary>
public class QualityManager : Component { }
