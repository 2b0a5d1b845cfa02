/// <summary>The publishers' services that a build can have.</summary>
public static class SDKID
{
    /// <summary>No publisher: the client answers itself.</summary>
    public const int ORIGINAL = 10000;
    public const int ORIGINAL_UNIQUE = 10001;
    public const int GAME_CENTER = 1;
    public const int Jz_IOS = 14;
    public const int QJ702XZ_ANDROID = 110;
    public const int QJ702XZ_IOS = 111;
    public const int Zm_ANDROID = 100;
    public const int Zm_IOS = 101;
    public const int ZmJvq_ANDROID = 200;
    public const int ZmWzx_ANDROID = 300;
    public const int ZmWq_ANDROID = 400;
    public const int ZmXQRV_ANDROID = 500;
}
