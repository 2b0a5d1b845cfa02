/// <summary>How well somebody plays.</summary>
internal enum Practice
{
    /// <summary>Runs to whoever is nearest, and strikes.</summary>
    Beginner,

    /// <summary>Uses skills, eats when hurt, and steps out of every other blow that was announced.</summary>
    Ordinary,

    /// <summary>Steps out of most blows, and keeps away with a hero who shoots.</summary>
    Good,
}
