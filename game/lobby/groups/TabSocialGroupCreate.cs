namespace Tarnwick.Lobby;

/// <summary>Founds or edits a group.</summary>
public sealed class TabSocialGroupCreate
{
    const string NoGroup = "Null", Language = "fa";

    readonly GroupForm form;
    readonly GroupRequests requests;
    JsonClassSymbolInfo symbol = new();

    /// <summary>The group being edited; null for a new one.</summary>
    ApiSocialGroup? edited;

    public TabSocialGroupCreate(GroupForm form, GroupRules rules, GroupRequests requests)
    {
        (this.form, this.requests) = (form, requests);
        form.emblem.Pressed = () => MasterJobManager.DoJob(
            new MasterJobCreateSymbolRequest(symbol.Background, symbol.Frame, symbol.Icon, edited?.Level ?? 1, Draw)).Detach(form);
        form.buttonRules.Pressed = () => rules.Ask(() => AcceptRules(true));
        form.buttonSave.Pressed = () => Save().Detach(form);
    }

    public void Create()
    {
        Open(null);
        AcceptRules(false);
        TellPrice().Detach(form);
    }

    public async Task Edit(ApiSocialGroup group)
    {
        if (!await new Gates(FeatureName.ENTER_SOCIAL, ReportJobName.LIMIT_GROUP_EDIT_SETTING).Pass()) return;
        Open(group);
        TellPriceOfName().Detach(form);
    }

    void Open(ApiSocialGroup? group)
    {
        edited = group;
        form.Title.Text = group is null ? "گروه تازه" : "ویرایش گروه";
        (form.inputFieldName.Text, form.inputFieldDescription.Text) = (group?.Name ?? "", group?.Description ?? "");
        form.toggleOpen.IsOn = group?.Open ?? false;
        (form.buttonRules.Active, form.textPriceName.Active) = (group is null, false);
        form.buttonSave.Text = group is null ? "گروه را بساز" : "نگه دار";
        form.buttonSave.Style = Buttons.Primary;
        form.buttonSave.Interactable = true;
        Draw((group?.AvatarUrl ?? "").DeserializeToSymbolInfo());
        form.Show();
    }

    void Draw(JsonClassSymbolInfo chosen) => form.imageGroupSymbol.Symbol = symbol = chosen;

    void AcceptRules(bool hasRead)
    {
        form.buttonSave.Interactable = hasRead;
        (form.buttonRules.Text, form.buttonRules.Icon) = hasRead ? ("قانون‌ها را خواندی", "icons/check") : ("اول قانون‌های گروه را بخوان", "icons/info");
    }

    async Task TellPrice()
    {
        var told = await VellApi.GetGroupUpgradeCost(VellApi.UniqueId, NoGroup, 1);
        if (edited is null && told is { Success: true, CostData: { CostCurrencyValue: > 0 } cost })
            (form.buttonSave.Text, form.buttonSave.Style) = ($"گروه را بساز · {cost.CostCurrencyValue} فیروزه", Buttons.ByHand);
    }

    async Task TellPriceOfName()
    {
        if (edited is not { } mine) return;
        var told = await VellApi.GetGroupUpdatesCost(VellApi.UniqueId, mine.Id, mine.Level);
        if (edited != mine || !told.Success || Array.Find(told.UpdatesCost, static cost => cost is { FieldName: "name", CurrencyValue: > 0 }) is not { } price)
            return;
        (form.textPriceName.Text, form.textPriceName.Active) = ($"عوض کردن اسم {price.CurrencyValue} فیروزه خرج دارد.", true);
    }

    async Task Save()
    {
        var (name, description, isOpen) = (form.inputFieldName.Text, form.inputFieldDescription.Text, form.toggleOpen.IsOn);
        var result = (await MasterJobManager.DoJob(new MasterJobFilterValidateName(name, NameRules.Shortest))).Result;
        if (result != NameFilterValidationCallbackEnum.Valid)
        {
            await Popups.Tell("Profile", $"{result}");
            return;
        }
        var (me, avatar, group) = (VellApi.UniqueId, symbol.SerializeToJson(), edited);
        var isDone = group is not null
            ? await requests.Run(() => VellApi.GroupFullUpdate(me, group.Id, name, description, avatar, Language, isOpen))
            : await requests.Run(() => VellApi.RequestToCreateGroup(me, name, description, avatar, Language, isOpen));
        // Raised also after a refusal, because the change may have been made and only the answer lost.
        await (group is null ? MasterBroadcast.Broadcast(new SocialGroupCreatedEvent()) : MasterBroadcast.Broadcast(new SocialGroupUpdatedEvent()));
        if (!isDone) return;
        if (group is null) EventTracerExtensions.AddEvent("Success creation Group");
        form.Hide();
    }
}
