/*
 * Checks the helpers that work on scene objects: attaching, finding bodies and colliders, caching
 * and searching for components, measuring places, effects and clips, and cloning. Each test builds
 * a small tree of objects, calls the helpers in Bodies, SceneObjects or the extension methods, and
 * compares the outcome. Much of it concerns edge cases, such as inactive or destroyed objects,
 * null arguments and scaled parents, where similar helpers follow different rules.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

public class SceneObjectHelperTests : WorldTest
{
    private static SceneObject Child(SceneObject parent, string name)
    {
        var child = new SceneObject(name);
        child.Transform.SetParent(parent.Transform);
        return child;
    }

    /// <summary>
    /// The parent has scale 4 and the item 2. Identify sets 1, KeepSelfSize divides 2 by 4 to keep
    /// the visible size, and KeepSelfScale leaves the local 2.
    /// </summary>
    [Theory]
    [InlineData(AttachScaleMode.Identify, 1f)]
    [InlineData(AttachScaleMode.KeepSelfSize, 0.5f)]
    [InlineData(AttachScaleMode.KeepSelfScale, 2f)]
    public void What_hangs_on_a_large_object_has_the_scale_that_was_asked_for(AttachScaleMode mode, float expected)
    {
        Transform parent = new SceneObject("Parent").Transform;
        parent.LocalScale = Vector3.One * 4f;
        Transform item = new SceneObject("Item").Transform;
        // The pose is set away from the origin so that the test can show that attaching resets
        // position and rotation in each mode.
        item.SetPose(new(1f, 2f, 3f), Quaternion.Euler(0f, 90f, 0f));
        item.LocalScale = Vector3.One * 2f;

        item.AttachToParent(parent, mode);

        Assert.Equal(Vector3.One * expected, item.LocalScale);
        Assert.Equal(
            (parent, Vector3.Zero, Quaternion.Identity),
            (item.Parent, item.LocalPosition, item.LocalRotation)
        );
    }

    [Fact]
    public void A_pivot_floats_above_the_body_and_stays_where_it_is()
    {
        var hero = new SceneObject("Hero");
        hero.Transform.LocalScale = Vector3.One * 2f;
        // In the simulation a body has its scaled size.
        hero.AddComponent<KvColliderProxy>().allColliderInfos =
        [
            new()
            {
                colType = EColType.Capsule,
                radius = 0.2f,
                height = 0.75f,
            },
        ];
        Transform pivot = Bodies.GetFloatingPivot(hero.Transform, "FloatixPivot", 0.1f);
        // The height agrees with 0.75 + 0.1 / 2 = 0.8: the gap is a world distance, so it is
        // divided by the hero's scale of 2, while the collider's height already is a local one.
        Assert.Equal((0.8f, Vector3.One), (pivot.LocalPosition.y, pivot.LocalScale));

        // A pivot found by its name is returned as it is. The new gap of 5 has no effect, so a
        // position changed by hand is kept.
        pivot.LocalPosition = Vector3.Zero;
        Assert.Equal(pivot, Bodies.GetFloatingPivot(hero.Transform, "FloatixPivot", 5f));
        Assert.Equal(Vector3.Zero, pivot.LocalPosition);
    }

    [Fact]
    public void The_body_is_solid_unless_there_is_only_a_trigger()
    {
        var item = new SceneObject("Item");
        Assert.Null(Bodies.GetInteractiveCollider(item));
        var trigger = item.AddComponent<SphereCollider>();
        // With nothing but triggers on the object, the trigger is taken as a fallback, for both
        // kinds of collider.
        trigger.IsTrigger = true;
        var fixedTrigger = item.AddComponent<KvColliderProxy>();
        fixedTrigger.IsTrigger = true;
        Assert.Equal(trigger, Bodies.GetInteractiveCollider(item));
        Assert.Equal(fixedTrigger, Bodies.GetKvCollider(item));

        // A solid collider wins over the trigger even though it sits on a child and that child is
        // inactive.
        SceneObject hidden = Child(item, "Hidden");
        hidden.SetActive(false);
        var body = hidden.AddComponent<BoxCollider>();
        var fixedBody = hidden.AddComponent<KvColliderProxy>();
        Assert.Equal(body, Bodies.GetInteractiveCollider(item));
        Assert.Equal(fixedBody, Bodies.GetKvCollider(item));
    }

    [Fact]
    public void Colliders_are_measured_in_two_ways()
    {
        var item = new SceneObject("Item");
        Assert.Equal(0f, Bodies.GetColliderRadius(item));
        item.Transform.LocalScale = new(2f, 1f, 1f);
        var box = item.AddComponent<BoxCollider>();
        box.Size = new(3f, 4f, 0f);
        // The diagonal of 3 by 4 is 5, and the largest scale of 2 makes it 10. Measured by itself,
        // the collider ignores the scale and gives its plain sizes, 3 and 4.
        Assert.Equal(10f, Bodies.GetColliderRadius(item));
        Assert.Equal((3f, 4f), (Bodies.GetColliderRadius(box), Bodies.GetColliderHeight(box)));

        var other = new SceneObject("Other");
        var capsule = other.AddComponent<CapsuleCollider>();
        // A capsule with nothing set measures 0 in these methods, and an object without a
        // KvColliderProxy has a fixed-point radius of zero.
        Assert.Equal((0f, 0f), (Bodies.GetColliderRadius(other), Bodies.GetColliderHeight(capsule)));
        Assert.Equal(LFloat.zero, Bodies.GetKvColliderRadius(other));
    }

    [Fact]
    public void Caches_are_filled_once()
    {
        var item = new SceneObject("Item");
        BoxCollider? box = null;
        // A failed search, or a null object, returns false and leaves the cache null, so a later
        // call can still fill it.
        Assert.False(SceneObjects.GetComponentAndAssignOnce(item, ref box));
        Assert.False(SceneObjects.GetComponentAndAssignOnce(null, ref box));
        var below = Child(item, "Child").AddComponent<BoxCollider>();
        Assert.True(SceneObjects.GetComponentInChildrenAndAssignOnce(item, ref box));
        // The item now has a collider of its own, but the filled cache is not searched again and
        // keeps the one from the child.
        item.AddComponent<BoxCollider>();
        Assert.True(SceneObjects.GetComponentAndAssignOnce(item, ref box));
        Assert.Equal(below, box);

        PointLight[]? lights = null;
        // For arrays, an empty result counts as filled and returns true. The light added
        // afterwards is therefore not seen.
        Assert.True(SceneObjects.GetComponentsInChildrenAndAssignOnce(item, ref lights));
        item.AddComponent<PointLight>();
        Assert.True(SceneObjects.GetComponentsInChildrenAndAssignOnce(item, ref lights));
        Assert.Empty(lights);
    }

    [Fact]
    public void What_is_destroyed_is_not_valid()
    {
        var item = new SceneObject("Item");
        var light = item.AddComponent<PointLight>();
        SceneObject child = Child(item, "Child");
        item.SetActive(false);
        // Only the object's own active flag counts: the inactive item is not valid, but its child
        // is. A component is valid even on an inactive object.
        Assert.Equal((false, true), (SceneObjects.IsValid(item), SceneObjects.IsValid(child)));
        Assert.True(SceneObjects.IsValid(light));
        // Destroying takes effect at once for these checks and reaches the child and the
        // components as well.
        item.Destroy();
        Assert.Equal((false, false), (SceneObjects.IsValid(child.Transform), SceneObjects.IsValid(light)));
        Assert.Null(SceneObjects.GetComponentSafe<PointLight>(light));
    }

    [Fact]
    public void Whole_trees_are_searched_and_changed()
    {
        var top = new SceneObject("Top");
        SceneObject hidden = Child(top, "Hidden");
        SceneObject deep = Child(hidden, "Deep");
        SceneObject second = Child(top, "Top");
        hidden.SetActive(false);

        // The search begins with the object itself, so the child of the same name is not the one
        // returned.
        Assert.Equal(top, SceneObjects.FindChild(top, "Top"));
        // Deep is found although its parent is inactive, because activeOnly looks at the flag of
        // the object itself.
        Assert.Equal(deep, SceneObjects.FindChild(top, "Deep", activeOnly: true));
        Assert.Null(SceneObjects.FindChild(null, "Deep"));
        Assert.Null(SceneObjects.FindChild(top, "deep"));

        top.SetLayerIncludeChildren(9);
        Assert.All([top, hidden, deep, second], item => Assert.Equal(9, item.Layer));

        var visited = new List<Transform>();
        SceneObjects.IterationCall(top.Transform, visited.Add);
        // Only the object and its direct children are visited, in order; Deep is left out, unlike
        // in the change of layers above.
        Assert.Equal([top.Transform, hidden.Transform, second.Transform], visited);

        PointLight light = top.AddComponentSafe<PointLight>();
        Assert.Equal(light, top.AddComponentSafe<PointLight>());
        PointLight unlit = hidden.AddComponentSafe<PointLight>();
        // The inactive Hidden is passed over, so the light of Top is found; with inactive objects
        // included, the nearer one wins.
        Assert.Equal(light, SceneObjects.GetComponentInParent<PointLight>(deep, includeInactive: false));
        Assert.Equal(unlit, SceneObjects.GetComponentInParent<PointLight>(deep, includeInactive: true));
        top.DisableCompoenent<PointLight>();
        Assert.False(light.Enabled);
        top.DestroyComponent<PointLight>();
        Assert.Null(top.GetComponent<PointLight>());
    }

    [Fact]
    public void Places_are_told_as_others_see_them()
    {
        var screen = new SceneObject("Screen");
        screen.Transform.LocalPosition = new(100f, 0f, 0f);
        SceneObject panel = Child(screen, "Panel");
        SceneObject button = Child(panel, "Button");
        panel.Transform.LocalPosition = new(1f, 2f, 0f);
        button.Transform.LocalPosition = new(3f, 0f, 0f);
        // The local positions of button and panel are added, (3,0,0) + (1,2,0); the 100 of the
        // topmost object is left out.
        Assert.Equal(new(4f, 2f, 0f), button.Transform.GetScreenPos());

        screen.Transform.LocalScale = Vector3.One * 2f;
        // The button now stands at (100 + 2 * 4, 2 * 2, 0) = (108,4,0) in the world, and dividing
        // by the screen's scale gives (54,2,0).
        Assert.Equal(button.Transform.Position / 2f, button.Transform.GetLocalPositionByWorld());

        Transform copy = new SceneObject("Copy").Transform;
        copy.CopyFrom(panel.Transform, ignoreScale: true);
        // World positions are compared, because the copy has no parent while the panel has one
        // that is moved and scaled.
        Assert.Equal(panel.Transform.Position, copy.Position);
    }

    [Fact]
    public void An_effect_lasts_until_its_last_particles_are_gone()
    {
        var effect = new SceneObject("Effect").AddComponent<ParticleSystem>();
        effect.StartDelay = 0.5f;
        effect.StartLifetime = new(1f, 2f);
        effect.Duration = 3f;
        // The start delay of 0.5 is added to the longest lifetime, 2, or, when the duration is
        // included, to the larger of 2 and 3. Duration and lifetime are not summed.
        Assert.Equal((2.5f, 3.5f), (effect.GetDuration(), effect.GetDuration(calculateDuration: true)));
        // A lifetime given as a curve adds nothing here, so only the delay is left.
        effect.StartLifetime = new(new AnimationCurve());
        Assert.Equal(0.5f, effect.GetDuration());
        // Without emission the result is zero, whatever delay and duration are set.
        effect.IsEmitting = false;
        Assert.Equal(0f, effect.GetDuration(calculateDuration: true));
    }

    [Fact]
    public void Clips_are_copied_and_counted_in_frames()
    {
        var source = new SceneObject("Source").AddComponent<ClipPlayer>();
        var run = new AnimationClip("Run", 2f) { FrameRate = 20f };
        source.Clip = run;
        source.AddClip(run, "Fast");
        var player = new SceneObject("Player").AddComponent<ClipPlayer>();
        player.Extend(source, syncDefaultClip: true);
        Assert.Equal((run, run), (player.Clip, player.GetClip("Run")));
        // At 20 frames a second, 0.99 seconds is frame 19.8, which is cut to 19. The time of one
        // name does not move the other, although both were given the same clip.
        player["Run"]!.Time = 0.99f;
        Assert.Equal((19, 0), (player.GetCurrentAnimationFrame("Run"), player.GetCurrentAnimationFrame("Fast")));
    }

    [Fact]
    public void A_copied_component_has_the_same_values()
    {
        var original = new SceneObject("A").AddComponent<GuideBoardLoader>();
        original.guideBoardID = "welcome";
        var copy = (GuideBoardLoader)SceneObjects.CloneComponent(original, new("B"));
        Assert.Equal(("B", "welcome"), (copy.SceneObject.Name, copy.guideBoardID));
        // Repeated endings are all removed, but the space before them stays.
        Assert.Equal("Knight ", SceneObjects.RemoveClonePostfix("Knight (Clone)(Clone)"));
    }
}
