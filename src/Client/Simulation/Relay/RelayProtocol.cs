/// <summary>What a relay and its clients have agreed on: the routes of their messages, codes and limits.</summary>
public static class RelayProtocol
{
    /// <summary>The beginning of all routes on which clients send something.</summary>
    public const string Handler = "replicator.replicationHandler.";

    public const string EnterRoute = Handler + "enterBattle";
    public const string UploadRoute = Handler + "uploadCharState";
    public const string FetchRoute = Handler + "fetchReplay";
    public const string HeartRoute = Handler + "heartBeat";

    // The relay pushes on these.
    public const string FrameRoute = "onCharStateChange";
    public const string PeopleRoute = "onPeopleChange";

    // The relay's answers to a player who wants to enter.
    public const int Welcome = 200;
    public const int OtherGame = 409;
    public const int OtherContent = 412;
    public const int Full = 500;

    /// <summary>The maximum number of players in a battle.</summary>
    public const int MaxPlayers = 10;

    /// <summary>The maximum number of frames in an answer.</summary>
    public const int LongestFetch = 100;
}
