using Engine;

namespace Tarvex;

/// <summary>Lets the script module that has an object's name live with the object.</summary>
public class LuaBehaviour : Component { }
