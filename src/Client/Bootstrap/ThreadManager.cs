using Engine;

/// <summary>Has no function: the scripts' framework only checks that it exists.</summary>
public class ThreadManager : Component { }
