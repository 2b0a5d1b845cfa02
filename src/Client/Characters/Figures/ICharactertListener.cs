/// <summary>Is told when a fighting character begins a new life.</summary>
public interface ICharactertListener
{
    void OnReset();
}
