using Korvane;
using Lockstep;

/// <summary>The inputs of all players for one simulated step.</summary>
public class LockstepFrame : IPooledObject
{
    // Limits for frames that come from outside. The first one is a day of play.
    private const int LastFrame = 24 * 60 * 60 * LockstepManager.StepsPerSecond;
    private const int MaxPlayers = 64;
    private const int MaxInputs = 64;

    /// <summary>A frame without inputs.</summary>
    public static readonly LockstepFrame DefualtValue = new();

    public int frameID;

    /// <summary>Milliseconds since frame 0. Not sent.</summary>
    public int sendTime;

    /// <summary>
    /// An entry for each player with inputs. In a frame that collects inputs, the own player's entry is first.
    /// </summary>
    public List<PlayerInputs> playerInputs = [];

    /// <summary>Whether collected inputs are waiting for the next tick.</summary>
    public bool bSend;

    /// <summary>The inputs of one player in a frame.</summary>
    public class PlayerInputs : IPooledObject
    {
        public int playerID;
        public readonly List<LockstepInput> inputs = [];

        public void OnEnterPool()
        {
            playerID = 0;
            inputs.Clear();
        }
    }

    public void Clear() => playerInputs.Clear();

    public void ClearInputs(int index) => GetInputs(index)?.Clear();

    public void ClearInputsAndFrameID()
    {
        frameID = 0;
        ClearInputs(0);
    }

    /// <summary>Null only if the frame has no entries.</summary>
    public List<LockstepInput>? GetInputs(int index) => playerInputs.Count == 0 ? null : playerInputs[index].inputs;

    public PlayerInputs? GetSelfPlayer() => LockstepManager.Room is { } room ? Find(room.SelfPlayerID) : null;

    /// <summary>Returns the player's entry and creates it if necessary.</summary>
    public PlayerInputs AddPlayerInput(int playerID)
    {
        PlayerInputs? entry = Find(playerID);
        if (entry == null)
            playerInputs.Add(entry = new() { playerID = playerID });
        return entry;
    }

    public void AddInput(int playerID, LockstepInput input) => AddPlayerInput(playerID).inputs.Add(input);

    /// <summary>Adds an input, or replaces the one of the same key. Returns true if it replaced one.</summary>
    public static bool UpdateInputs(List<LockstepInput> list, LockstepInput input)
    {
        for (int i = 0; i < list.Count; i++)
        {
            if (list[i].key != input.key)
                continue;
            list[i] = input;
            return true;
        }
        list.Add(input);
        return false;
    }

    public void UpdateInputsByPlayerID(int playerID, List<LockstepInput> list)
    {
        List<LockstepInput> own = AddPlayerInput(playerID).inputs;
        foreach (LockstepInput input in list)
            UpdateInputs(own, input);
    }

    /// <summary>Adds another frame's inputs, which replace those of the same keys.</summary>
    public void UpdateInputs(LockstepFrame frame)
    {
        frameID = frame.frameID;
        foreach (PlayerInputs entry in frame.playerInputs)
            UpdateInputsByPlayerID(entry.playerID, entry.inputs);
    }

    /// <summary>Replaces all inputs by another frame's. Entries of players without inputs remain, but empty.</summary>
    public void CopyFrom(LockstepFrame frame)
    {
        foreach (PlayerInputs entry in playerInputs)
            entry.inputs.Clear();
        frameID = frame.frameID;
        foreach (PlayerInputs entry in frame.playerInputs)
            AddPlayerInput(entry.playerID).inputs.AddRange(entry.inputs);
    }

    public static bool IsEquals(List<LockstepInput> list, LockstepInput input) => list.Contains(input);

    public JsonObject ToJson() =>
        new()
        {
            ["frameID"] = frameID,
            ["playerInputs"] = new JsonArray(
                playerInputs.Select(entry => new JsonObject
                {
                    ["playerID"] = entry.playerID,
                    ["inputs"] = new JsonArray(entry.inputs.Select(input => input.ToJson())),
                })
            ),
        };

    /// <summary>Replaces the frame's content.</summary>
    /// <exception cref="FormatException">A value is missing or wrong; the frame stays as it was.</exception>
    public void FromJson(JsonObject json)
    {
        int id = json.NeedInt("frameID");
        if (id > LastFrame)
            throw new FormatException($"\"frameID\" {id} is beyond every battle");
        playerInputs = [.. json.NeedObjects("playerInputs", MaxPlayers).Select(ReadEntry)];
        frameID = id;
    }

    void IPooledObject.OnEnterPool()
    {
        frameID = 0;
        sendTime = 0;
        bSend = false;
        playerInputs.Clear();
    }

    private PlayerInputs? Find(int playerID)
    {
        foreach (PlayerInputs entry in playerInputs)
        {
            if (entry.playerID == playerID)
                return entry;
        }
        return null;
    }

    private static PlayerInputs ReadEntry(JsonObject json)
    {
        PlayerInputs entry = ObjectPool<PlayerInputs>.Claim();
        entry.playerID = json.NeedInt("playerID");
        if (json.ContainsKey("inputs"))
            entry.inputs.AddRange(json.NeedObjects("inputs", MaxInputs).Select(LockstepInput.FromJson));
        return entry;
    }
}
