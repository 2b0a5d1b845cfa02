using Engine;

/// <summary>Holds once the character has heard a certain word, see <see cref="CharacterCommand"/>.</summary>
public class CharacterCommandTrigger : CharacterBaseTrigger, ISpawnListener
{
    public enum ResetMode
    {
        /// <summary>Only what is said during the state counts.</summary>
        resetOnInit,

        /// <summary>What was said before counts too, from the first entry on.</summary>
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

    public void OnDespawned(SpawnPool pool)
    {
        StopListening();
        triggered = false;
    }

    protected override void OnDestroyed() => StopListening();

    private void StopListening()
    {
        if (isListening)
            character!.onCharacterCommand -= Hear;
        isListening = false;
    }

    private void Hear(string command) => triggered |= command == listeningCommand;
}
