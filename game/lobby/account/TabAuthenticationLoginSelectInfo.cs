namespace Tarnwick.Lobby;

/// <summary>Buttons for the ways back to an account.</summary>
public sealed class TabAuthenticationLoginSelectInfo : DoorPage
{
    public TabAuthenticationLoginSelectInfo() : base("Sign in") =>
        Fill(Title("خوش برگشتی!"), Hint("هر قهوه‌خانه حساب‌های خودش را دارد.\nاین‌جا از کدام راه بشناسیمت؟"), buttonPhoneNumber, buttonGoogle, buttonBack);

    public Button buttonPhoneNumber { get; } = new("با شماره‌ی موبایل") { Name = "By number", Style = Buttons.Primary };
    public Button buttonGoogle { get; } = new("با گوگل") { Name = "By Google", Style = Buttons.Second };
    public Button buttonBack { get; } = new("برگردیم") { Name = "Back", Style = Buttons.Quiet };
}
