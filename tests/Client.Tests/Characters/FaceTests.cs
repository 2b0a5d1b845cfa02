/*
 * Checks which picture of a sheet a FaceController shows on eye and mouth, by reading the texture
 * offset of their materials. Look turns that offset into a column and a row, so expected values
 * can be written as short texts. Two tests fill in the fields of an inactive figure and then
 * activate it. The last takes its figures from a pool and checks that each life starts afresh.
 */
using Engine;

public class FaceTests : WorldTest
{
    /// <summary>The place of the picture in its sheet: the column, and the row from below.</summary>
    private static string Look(SceneObject part)
    {
        // The first two numbers are the size of one picture and the last two its offset, so offset
        // divided by size gives whole cells. In a grid of 2 by 2 the top left picture has size 0.5
        // and offset (0, 0.5), which reads "0 1".
        Vector4 area = part.GetComponent<Renderer>()!.Material!.GetVector("_MainTex_ST");
        return $"{area.z / area.x} {area.w / area.y}";
    }

    private static SceneObject AddPart(string name)
    {
        var part = new SceneObject(name);
        // Each part has a material of its own, so moving the picture of the eye leaves the mouth
        // alone.
        part.AddComponent<MeshRenderer>().SharedMaterials = [new Material(new Shader("Face"))];
        return part;
    }

    [Fact]
    public void A_face_shows_its_pictures_by_turns_and_returns_to_its_usual_look()
    {
        (SceneObject eye, SceneObject mouth) = (AddPart("Eye"), AddPart("Mouth"));
        var figure = new SceneObject("Figure");
        // The figure stays inactive until all fields are set, so the controller starts with its
        // complete data.
        figure.SetActive(false);
        var face = figure.AddComponent<FaceController>();
        (face.eye, face.mouth) = (eye, mouth);
        (face.gridEye, face.gridMouth) = (new(2f, 2f), new(4f, 1f));
        // 20 pictures a second make 0.05 seconds for each, exactly one step of the loop below.
        face.fps = 20f;
        face.animations =
        [
            new() { eyeFrames = [1], mouthFrames = [1] },
            new()
            {
                customIndex = 7,
                eyeFrames = [2, 3],
                mouthFrames = [2, 0, 4],
            },
        ];
        figure.SetActive(true);
        Assert.Equal("0 1, 0 0", $"{Look(eye)}, {Look(mouth)}");

        face.Play(7, playDefaultOnAnimEnd: true);
        var looks = new List<string>();
        for (int step = 0; step < 3; step++)
        {
            looks.Add($"{Look(eye)}, {Look(mouth)}");
            World.Step(0.05f);
        }
        // Picture 2 of the eye is "1 1" and picture 3 is "0 0". The 0 in the mouth's list keeps
        // the picture before it. The animation ends after the two eye pictures, so the mouth's 4
        // is not shown and the usual look returns.
        Assert.Equal(["1 1, 1 0", "0 0, 1 0", "0 1, 0 0"], looks);
    }

    /// <summary>
    /// The grid has 4 columns and 2 rows, and pictures count from 1. Picture 5 is the first of the
    /// second row from the top, which is row 0 from below.
    /// </summary>
    [Theory]
    [InlineData(1, "0 1")]
    [InlineData(4, "3 1")]
    [InlineData(5, "0 0")]
    [InlineData(8, "3 0")]
    public void Pictures_count_by_rows_from_the_top(int picture, string place)
    {
        SceneObject eye = AddPart("Eye");
        var figure = new SceneObject("Figure");
        figure.SetActive(false);
        var face = figure.AddComponent<FaceController>();
        (face.eye, face.gridEye) = (eye, new(4f, 2f));
        // Of two animations with the same index the first counts.
        face.animations =
        [
            new() { customIndex = 0, eyeFrames = [picture] },
            new() { customIndex = 0, eyeFrames = [2] },
        ];
        figure.SetActive(true);
        Assert.Equal(place, Look(eye));
    }

    [Fact]
    public void The_next_life_of_a_pooled_figure_begins_with_its_usual_face()
    {
        // Makes the controller's assembly known to the world, so that the template can name
        // FaceController.
        World.Types.Add(typeof(FaceController).Assembly);
        SpawnPool pool = new SceneObject("FigurePool").AddComponent<SpawnPool>();
        SceneObject template = Template.Read(
            World,
            """
            { "components": { "FaceController": { "mouth": "/Mouth", "gridMouth": [4, 1], "fps": 20,
                  "animations": [{ "mouthFrames": [1, 2] }, { "mouthFrames": [3, 4] }] } },
              "children": [{ "name": "Mouth", "components": { "MeshRenderer": {} } }] }
            """,
            "Figure"
        );
        template.FindChild("Mouth")!.GetComponent<Renderer>()!.SharedMaterials = [new Material(new Shader("Face"))];
        for (int life = 0; life < 2; life++)
        {
            SceneObject figure = pool.Spawn(template, default, Quaternion.Identity)!;
            (SceneObject mouth, FaceController face) = (
                figure.FindChild("Mouth")!,
                figure.GetComponent<FaceController>()!
            );
            string before = Look(mouth);
            World.Step(0.05f);
            // One step of 0.05 seconds leads from picture 1 to picture 2. A slower speed left over
            // from the life before would still show the first.
            Assert.Equal(("0 0", "1 0"), (before, Look(mouth)));
            // Speed and animation are changed just before the return to the pool, so the second
            // round shows whether both are reset. Play(1) starts the second animation, whose
            // picture 3 is column 2.
            face.SetMouthAnimSpeed(0.1f);
            face.Play(1, playDefaultOnAnimEnd: false);
            Assert.Equal("2 0", Look(mouth));
            pool.Despawn(figure);
        }
    }
}
