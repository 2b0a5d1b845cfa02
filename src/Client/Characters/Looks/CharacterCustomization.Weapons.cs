using Engine;
using KvPackSystem;

// The character's weapons, in one slot or several.
public partial class CharacterCustomization
{
    /// <summary>Changes the weapon of the first slot, and then the AIs that come with it.</summary>
    public void ChangeWeapon(string? resName, Action? onLoaded)
    {
        WeaponInfo weapon = data.weapons[0];
        if (weapon.IsSame(resName))
        {
            onLoaded?.Invoke();
            return;
        }
        ChangeWeapon(
            resName,
            0,
            () =>
            {
                // While other parts are loading, a set-up runs, which loads the AIs itself.
                if (this.IsAlive() && weapon.resName == resName && resLoading.Count == 0)
                    weaponAIs.LoadCharacterAIs();
                onLoaded?.Invoke();
            }
        );
    }

    /// <summary>
    /// An empty name or a missing resource removes the weapon. Nothing happens for a slot that the character doesn't
    /// have.
    /// </summary>
    public Resource? ChangeWeapon(string? resName, int slot, Action? onLoaded)
    {
        if (data.weapons.ElementAtOrDefault(slot) is not { } weapon)
        {
            onLoaded?.Invoke();
            return null;
        }
        if (weapon.IsSame(resName))
        {
            SetupWeaponFlowLighting(weapon, slot);
            onLoaded?.Invoke();
            return null;
        }
        weapon.resName = resName;
        weapon.IsLoading = true;
        return LoadEquipment(
            resName,
            template =>
            {
                if (this.IsAlive() && weapon.IsLoading && weapon.resName == resName)
                {
                    weapon.IsLoading = false;
                    TakeInHand(weapon, template);
                    SetupWeaponFlowLighting(weapon, slot);
                }
                onLoaded?.Invoke();
            }
        );
    }

    /// <summary>
    /// Sets the flowing light of a weapon by its star level. Without a setting for the level its materials stay as they
    /// are.
    /// </summary>
    public void SetupWeaponFlowLighting(WeaponInfo weapon, int weaponSlot)
    {
        if (!weapon.main.IsAlive() || player == null || FindStarLevel(player, weaponSlot) is not { } level)
            return;
        if (GameGlobalSettings.Instance?.GetEquipFlowLighting(level) is not { } light)
            return;
        Light(weapon.main, light);
        Light(weapon.secondary, light);
    }

    private void TakeInHand(WeaponInfo weapon, SceneObject? template)
    {
        PutAway(weapon);
        weapon.prefab = template;
        weapon.main = Attach(template, mainWeaponRoot);
        weapon.secondary = Attach(weapon.main?.GetComponent<Weapon>()?.secondaryPrefab, secondaryWeaponRoot);
    }

    private static void PutAway(WeaponInfo weapon)
    {
        weapon.main.OrNone()?.Destroy();
        weapon.secondary.OrNone()?.Destroy();
    }

    private static void Light(SceneObject? part, GameGlobalSettings.FlowLightingArgs light)
    {
        foreach (MeshRenderer renderer in part.OrNone()?.GetComponentsInChildren<MeshRenderer>(true) ?? [])
        {
            foreach (Material? material in renderer.Materials)
            {
                if (!material.IsAlive())
                    continue;
                material.SetFloat("_Power", light.alpha);
                material.SetFloat("_Power2", light.power);
                material.SetFloat("_Speed", light.speed);
                material.SetColor("_Color", light.color);
                material.SetColor("_Color3", light.color3);
                material.SetColor("_Color4", light.color4);
            }
        }
    }

    /// <summary>Null where no script answers.</summary>
    private static int? FindStarLevel(Player player, int weaponSlot) =>
        Guard
            .Ask(
                LuaFunctionHelper.GetWeaponStarLevel,
                (slot: weaponSlot, player, level: (int?)null),
                static (ask, asked) =>
                    asked with
                    {
                        level = Convert.ToInt32(ask(asked.slot, asked.player.playerData.luaData)),
                    }
            )
            .level;
}
