namespace Tarnwick.Framework;

/// <summary>Has the phone's system show a short word over whatever is open.</summary>
public static class ShowToast
{
    public static void DoShowToast(string text)
    {
        GameProcess.Current.Log.Info("Toast", $"DoShowToast:{text}");
        GameProcess.Current.The<Device>().ShowToast(text);
    }

    public static void MyShowToastMethod() => DoShowToast("It Worked!");
}
