/*
 * Tells TriggerCondition which of the two trigger events to count.
 */
namespace EventHandler;

public enum TriggerFlag
{
    Enter,
    Exit,
}
