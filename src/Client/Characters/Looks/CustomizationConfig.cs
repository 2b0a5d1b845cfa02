/// <summary>What a character is to wear and carry, by the names of resources. An empty name changes nothing.</summary>
public class CustomizationConfig
{
    public string? head;
    public string? body;
    public string? face;

    /// <summary>One for each slot; here an empty name takes the weapon off.</summary>
    public string?[] weapons = [null];
}
