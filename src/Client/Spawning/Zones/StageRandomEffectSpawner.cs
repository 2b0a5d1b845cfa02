/// <summary>Serves a command that asks for effect zones.</summary>
public class StageRandomEffectSpawner : StageRandomEventSpawner { }
