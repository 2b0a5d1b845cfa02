/// <summary>A message to the commands and views of a <see cref="Facade"/>.</summary>
public record FacadeMessage(string Name, object? Body);
