namespace Tarnwick.Framework;

/// <summary>Shows a short text through the phone's system, above all windows.</summary>
public static class ShowToast
{
    public static void DoShowToast(string text)
    {
        GameProcess.Current.Log.Info("Toast", $"DoShowToast:{text}");
        GameProcess.Current.The<Device>().ShowToast(text);
    }

    public static void MyShowToastMethod() => DoShowToast("It Worked!");
}
