using Engine;

/// <summary>A record of a skill button. Those on the screen are <see cref="UIJoystickSkill"/>s, which need none.</summary>
public class SkillInfo
{
    public int position;
    public SceneObject? btnSkill;
    public Sprite? btnSkillSprite;
    public Sprite? spriteSkillCD;
    public Transform? skillCDTimeTR;
    public Label? skillCDTimeTxt;
    public float skillCDTime;
    public int skillID;
    public string? btnSkillSpriteNormal;
    public int autoLearnLevel;
}

/// <summary>
/// A skill with its state and its price, for tools. The game itself reads <see cref="SkillInitiativeData"/>.
/// </summary>
public class SkillItem
{
    public int id;
    public int playerType;
    public string? prevStateGroup;
    public string? skillState;
    public double coolDownTime;
    public double mp;
}

/// <summary>A list of skills, for tools.</summary>
public class SkillItems
{
    public SkillItem[]? skillItems;
}
