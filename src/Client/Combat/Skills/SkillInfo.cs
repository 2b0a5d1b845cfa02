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

public class SkillItem
{
    public int id;
    public int playerType;
    public string? prevStateGroup;
    public string? skillState;
    public double coolDownTime;
    public double mp;
}

public class SkillItems
{
    public SkillItem[]? skillItems;
}
