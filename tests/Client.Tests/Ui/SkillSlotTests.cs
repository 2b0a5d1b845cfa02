/*
 * Drives drags with a simulated pointer and checks what the slots hold afterwards. Drag presses at
 * one x, moves in two stages and releases; all positions are counted from the middle of the screen
 * at (640, 360). One test covers skills, whose dragged copy must vanish, and the other covers
 * items that slots swap and lists only hand out.
 */
using Engine;
using Lua;

/// <summary>Skills and items that are dragged into slots.</summary>
public class SkillSlotTests : PanelTest
{
    private void Drag(float from, float to)
    {
        Press(from, 0f);
        // A short first move begins the drag at the source before the pointer jumps to the goal.
        Move(from + 30f);
        Move(to);
        World.Input.ReleasePointer(1);
        World.Step();
        World.Step();
    }

    private void Move(float x)
    {
        World.Input.MovePointer(1, new(640f + x, 360f));
        World.Step();
    }

    [Fact]
    public void A_skill_is_dropped_into_a_slot_and_its_copy_goes()
    {
        SceneObject panel = AddPanel(
            "GUI",
            """
            { "name": "Skill", "position": [-200, 0, 0], "components": { "Sprite": { "atlas": "Ui", "spriteName": "Star" }, "TouchArea": {}, "UISkillItem": { "skillID": 7 }, "UISkillDragDropItem": {} } },
            { "name": "Lock" },
            { "name": "Slot", "position": [200, 0, 0], "components": { "Sprite": { "atlas": "Ui", "spriteName": "Star" }, "UISkillSlotItem": {} } }
            """
        );
        UISkillSlotItem slot = panel.FindChild("Slot")!.GetComponent<UISkillSlotItem>()!;
        UISkillItem skill = panel.FindChild("Skill")!.GetComponent<UISkillItem>()!;
        Give("slot", slot);
        // The script fails after it has noted the skill; the slot must still keep the skill and
        // the copy must still go.
        Get<FunctionHandle>("function() slot.onSetItem = function(item) dropped = item.skillID; error('oh') end end")!
            .Call();

        // Released over no slot, so nothing is set.
        Drag(-200f, 0f);
        Assert.Equal(0, slot.skillID);
        Drag(-200f, 200f);
        Assert.Equal((7, 7.0), (slot.skillID, Get<double>("dropped")));
        Assert.Single(World.FindAll<UISkillItem>());

        // Lock carries no UISkillItem, which empties the slot and its picture.
        slot.SetSkillItemObject(panel.FindChild("Lock")!.Transform);
        Assert.Equal((0, ""), (slot.skillID, slot.GetComponent<Sprite>()!.SpriteName));
        skill.locked = true;
        Assert.True(panel.FindChild("Lock")!.ActiveSelf);
        Drag(-200f, 200f);
        Assert.Equal(0, slot.skillID);

        // The panel closes during a drag.
        skill.locked = false;
        Press(-200f, 0f);
        Move(-100f);
        Assert.Equal(2, World.FindAll<UISkillItem>().Length);
        panel.SetActive(false);
        World.Step();
        // Inactive objects are included because the original is now hidden with its panel; only
        // the copy may be gone.
        Assert.Single(World.FindAll<UISkillItem>(includeInactive: true));
    }

    [Fact]
    public void Slots_exchange_what_they_hold_and_lists_keep_it()
    {
        const string Item = """ "Widget": {}, "TouchArea": {}, "UICustomDragDropItem": """;
        SceneObject panel = AddPanel(
            "GUI",
            $$"""
            { "name": "List", "position": [-200, 0, 0], "components": { {{Item}} { "holdDelay": 0 } } },
            { "name": "A", "components": { {{Item}} { "isSlot": true, "holdDelay": 0 } } },
            { "name": "B", "position": [200, 0, 0], "components": { {{Item}} { "isSlot": true, "holdDelay": 0 } } }
            """
        );
        string told = "";
        foreach (string name in (string[])["List", "A", "B"])
        {
            UICustomDragDropItem item = panel.FindChild(name)!.GetComponent<UICustomDragDropItem>()!;
            item.SetItemData(name.ToLower());
            // Set after SetItemData, so the starting values are not recorded.
            item.onItemDataUpdated = data => told += $"{name}={data} ";
        }
        Drag(0f, 200f);
        Drag(-200f, 200f);
        Drag(200f, -200f);
        // A on B swaps both, with the goal told first. List on B changes B alone, and B on List
        // changes nothing.
        Assert.Equal("B=a A=b B=list ", told);
    }
}
