using Engine;

/// <summary>Turns to the next page; after the last one comes the first.</summary>
public class PageButton : KeyButton
{
    public SceneObject[] pages = [];

    private int shown;

    protected override void Press()
    {
        pages[shown].SetActive(false);
        shown = (shown + 1) % pages.Length;
        pages[shown].SetActive(true);
    }
}
