using Engine;

namespace Lockstep.Collision;

/// <summary>Tells those who want to know of contacts. An exception costs only the one who threw it this one call.</summary>
internal static class Subscribers
{
    public static void Tell<TSubscriber, TWhat>(TSubscriber? subscribers, TWhat what, Action<TSubscriber, TWhat> tell)
        where TSubscriber : Delegate
    {
        foreach (TSubscriber subscriber in Delegate.EnumerateInvocationList(subscribers))
        {
            try
            {
                tell(subscriber, what);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"{subscriber.Target}, {what}");
            }
        }
    }
}
