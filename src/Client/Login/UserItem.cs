using System.Globalization;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Login;

/// <summary>One row of the list of roles.</summary>
public sealed class UserItem : GamePart
{
    [Part("Image_icon")] private readonly Image image_icon = null!;
    [Part("Image_delete")] private readonly Button btn_delete = null!;
    [Part("Text_name")] private readonly Text text_name = null!;
    [Part("Text_school")] private readonly Text text_school = null!;
    [Part("Toggle")] private readonly Toggle toggle = null!;

    /// <summary>Raised when the player has chosen this role, or wants to delete it.</summary>
    public event Action? Chosen, Unwanted;

    public bool MayBeDeleted
    {
        set => btn_delete.Element.Active = value;
    }

    /// <summary>Chooses this role. <see cref="Chosen"/> is raised even if the role was chosen before.</summary>
    public void Choose()
    {
        if (toggle.On)
            Chosen?.Invoke();
        else
            toggle.On = true;
    }

    public void Show(LoginRoleInfo role)
    {
        text_name.Value = role.Name;
        var school = Tables.GetDataSchool(role.SchoolId.ToString(CultureInfo.InvariantCulture));
        text_school.Element.Active = school is not null;
        text_school.Value = school?.GetData(DataSchool.DataHeader.NAME) ?? "";
        image_icon.Picture = Assets.GetNPCIcon(role.HeadId);
        image_icon.Element.Active = image_icon.Picture is not null;
        Element.Active = true;
    }

    protected override void Wake()
    {
        btn_delete.SetClick(() => Unwanted?.Invoke());
        toggle.Changed += on =>
        {
            if (on)
                Chosen?.Invoke();
        };
    }
}
