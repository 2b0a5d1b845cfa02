using Engine;

/// <summary>A component that receives messages, see <see cref="Facade.RegisterView"/>.</summary>
public abstract class View : Component
{
    public virtual void OnMessage(FacadeMessage message) { }
}
