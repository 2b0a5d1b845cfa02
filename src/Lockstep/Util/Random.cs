namespace Lockstep.Util;

/// <summary>The same generator under a second name.</summary>
public class Random(uint seed) : Math.Random(seed);
