using Engine;

/// <summary>Holds once the character has received a certain command, see <see cref="CharacterCommand"/>.</summary>
public class CharacterCommandTrigger : CharacterBaseTrigger, ISpawnListener
{
    public enum ResetMode
    {
        /// <summary>Only commands received during the state count.</summary>
        resetOnInit,

        /// <summary>Commands received before the state count too, from its first entry on.</summary>
        resetOnUninit,
    }

    private bool isListening;
    private bool triggered;

    public string listeningCommand = "";
    public ResetMode resetMode;

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        if (!isListening && character != null)
        {
            character.onCharacterCommand += Hear;
            isListening = true;
        }
        if (resetMode == ResetMode.resetOnInit)
            triggered = false;
    }

    public override void Uninit(Vantrels machine)
    {
        if (resetMode == ResetMode.resetOnUninit)
            triggered = false;
        else
            StopListening();
    }

    public override bool Evaluate(Vantrels machine) => triggered;

    public void OnSpawned(SpawnPool pool) { }

    public void OnDespawned(SpawnPool? pool)
    {
        StopListening();
        triggered = false;
    }

    private void StopListening()
    {
        if (isListening)
            character!.onCharacterCommand -= Hear;
        isListening = false;
    }

    private void Hear(string command) => triggered |= command == listeningCommand;
}
