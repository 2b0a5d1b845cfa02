/*
 * Listens for the HP change message and answers each one with its own copy of the label, hung on
 * the character's floating text pivot. A routine per copy then lifts it and destroys it, so
 * several numbers can rise at once.
 */
using System.Collections;
using Engine;

/// <summary>Lets each change of somebody's HP rise above their head as a number.</summary>
public class HPNumbers : Component
{
    private const float Seconds = 0.9f;
    private const float Rise = 90f;

    /// <summary>A label that follows something.</summary>
    public SceneObject? number;

    protected override void OnCreated() =>
        this.Listen<FightableCharacter, HPChangeArgs>(MessengerEvents.ON_CHANGE_HP_FLOATING_TEXT, Show);

    private void Show(FightableCharacter character, HPChangeArgs change)
    {
        SceneObject shown = number!.Copy(Transform);
        // The sign is always written: 25 gives "+25", -90 gives "-90" and 0 gives "+0".
        shown.GetComponent<Label>()!.Text = $"{change.value:+0;-0}";
        UIFollowTarget place = shown.GetComponent<UIFollowTarget>()!;
        place.target = character.GetFloatingPivot("FloatingTextPivot");
        StartRoutine(Float(place));
    }

    private IEnumerator Float(UIFollowTarget place)
    {
        for (float time = 0f; time < Seconds; time += World.Clock.Delta)
        {
            // The offset grows evenly with time, so after 0.45 of the 0.9 seconds it is 45.
            place.offset = new(0f, Rise * time / Seconds, 0f);
            yield return null;
        }
        place.SceneObject.Destroy();
    }
}
