using Engine;

namespace KvPackSystem;

/// <summary>A scene out of the packs.</summary>
public class SceneResource(string name) : Resource(name, ResourceType.Scene);
