using System.Globalization;

namespace Tarnwick.Framework;

/// <summary>A popup that is waiting or shown.</summary>
public abstract class BasePopupRequest
{
    public abstract PopupGroupName Popup { get; }
    public abstract bool BackgroundButton { get; }

    /// <summary>Group and name in the content, by which it can be removed; empty for one with its own texts.</summary>
    public virtual string GetGroupName() => "";
    public virtual string GetPopupName() => "";

    /// <summary>Actions of the buttons, for windows that run them without a press.</summary>
    public virtual IReadOnlyList<Action?> Actions => [];

    /// <summary>Called once it is closed, for any reason.</summary>
    public virtual Action? Closed => null;

    /// <summary>Whether it waits until the narrator has finished.</summary>
    public virtual bool IsPatient => Popup is not (PopupGroupName.Message or PopupGroupName.ListBox);

    /// <summary>Fills an empty window with the texts from the content and from the request. Each button answers with its action.</summary>
    public abstract void Fill(PopupGroup group, PopupMessage message, Action<Action?> answer);

    protected static void Put(Image image, Picture? picture)
    {
        image.RuntimePicture = picture;
        image.Active = picture is not null;
    }
}

/// <summary>A popup from the content, with the caller's texts and pictures.</summary>
public sealed class PopupMasterRequest(MasterJobAddPopupMaster job) : BasePopupRequest
{
    public override PopupGroupName Popup => job.Popup;
    public override bool BackgroundButton => job.BackgroundButton;
    public override string GetGroupName() => job.GroupName;
    public override string GetPopupName() => job.PopupName;
    public override IReadOnlyList<Action?> Actions => job.ButtonEvents;
    public override bool IsPatient => job.IsPatient || base.IsPatient;
    public override Action? Closed => job.Closed;

    public override void Fill(PopupGroup group, PopupMessage message, Action<Action?> answer)
    {
        group.CustomDynamicDataHandler = new(job.CustomDynamicData ?? []);
        foreach (var (label, text) in group.texts.Zip(message.texts)) label.SetTerm(text.GetText());
        Replace(group.texts, job.RTexts ?? []);
        foreach (var (image, named) in group.images.Zip(message.images)) Put(image, VellResources.GetSprite(named));
        foreach (var (image, given) in group.images.Zip(job.RImages ?? []))
            if (given is not null) Put(image, given);
        foreach (var (slot, action) in job.ButtonEvents.Index())
        {
            var replaced = job.RButtonTexts?.ElementAtOrDefault(slot);
            var text = string.IsNullOrEmpty(replaced) ? message.buttons.ElementAtOrDefault(slot)?.GetText() : replaced;
            group.AddButton(text, () => answer(action), loses: message.loses, closes: message.closes, byHand: message.byHand);
        }
        foreach (var (player, named) in group.audioPlayers.Zip(message.audios)) player.Clip = VellResources.GetAudio(named);
        foreach (var (player, named) in group.videoPlayers.Zip(message.videoUrls)) player.Clip = VellResources.GetVideo(named);
    }

    /// <summary>A number as body, and the last of five texts, are values for terms.</summary>
    static void Replace(IReadOnlyList<Label> labels, string[] texts)
    {
        foreach (var (slot, (label, text)) in labels.Zip(texts).Index())
        {
            if (text.Length == 0) continue;
            if (slot == 1 && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out _))
                SetValue(label, "Number Dynamic", "NUMBER_DYNAMIC", text);
            else if (slot is 3 or 4 && texts.Length >= 5) SetValue(label, "StringDynamic", "STRING_DYNAMIC", text);
            else label.SetText(text);
        }
    }

    static void SetValue(Label label, string term, string parameter, string value)
    {
        label.SetTerm(term);
        label.SetValueLocalizeParamManager(parameter, value);
    }

}

/// <summary>The store's question before a purchase, or its confirmation.</summary>
public sealed class StoreProductPurchaseRequest(MasterJobShowStoreProductPurchase job) : BasePopupRequest
{
    public override PopupGroupName Popup => PopupGroupName.StoreProductPurchase;
    public override Action? Closed => job.Closed;
    public override bool BackgroundButton => true;
    public override string GetGroupName() => job.PopupGroup;
    public override string GetPopupName() => job.MessageName;

    public override void Fill(PopupGroup group, PopupMessage message, Action<Action?> answer)
    {
        var texts = message.texts.Select(static text => text.GetText()).ToArray();
        group.texts[0].SetTerm(texts.ElementAtOrDefault(0) ?? "");
        if (job.HaveAlternative) group.texts[1].SetText(job.AlternativeText.Length > 0 ? job.AlternativeText : texts.ElementAtOrDefault(1) ?? "");
        Put(group.images[0], job.Icon);
        if (!job.HaveButton) return;
        var name = job.Button?.ButtonName?.GetText();
        group.AddButton(name ?? job.Price, () => answer(job.Button?.Callback), name is not null ? null : job.GemPrice ? "icons/gem" : "icons/coin",
            byHand: name is null);
        // The content only has answers that decline.
        foreach (var no in message.buttons) group.AddButton(no.GetText(), () => answer(null));
    }
}

/// <summary>A message, warning or error. Its texts are fixed when it is queued.</summary>
public class PopupMessageRequest(string title, string message, bool backgroundButton, PopupButtonInfo[]? buttons) : BasePopupRequest
{
    public override PopupGroupName Popup => PopupGroupName.Message;
    public override bool BackgroundButton => backgroundButton;

    public override void Fill(PopupGroup group, PopupMessage data, Action<Action?> answer)
    {
        if (group.texts is [var heading, var body, ..])
        {
            heading.SetTerm(title);
            body.SetTermAndValueParameter(message);
        }
        foreach (var button in buttons ?? []) group.AddButton(button.ButtonName?.GetText(), () => answer(button.Callback));
    }
}

/// <summary>A text of the match's narrator.</summary>
public sealed class RulingMessageRequest(string title, string message, MasterJobAddRulingMessage job)
    : PopupMessageRequest(title, message, job.BackgroundButton, job.Buttons)
{
    /// <summary>Indices of the pictures that belong to the window itself.</summary>
    const int Background = 1, Next = 2;

    public override PopupGroupName Popup => job.Group;

    public override void Fill(PopupGroup group, PopupMessage data, Action<Action?> answer)
    {
        base.Fill(group, data, answer);
        if (group.images.ElementAtOrDefault(Background) is { } background) background.Active = job.BackgroundImage;
        if (group.images.ElementAtOrDefault(Next) is { } next) next.Active = job.NextImage;
    }
}
