using Solvira.ApiTypes.Gift;
using Solvira.Core.Gift;
using Solvira.Core.Story;
using Solvira.Home.Windows.GiftV2;
using Solvira.UI;

namespace Solvira.Home.Windows.Gift;

/// <summary>The list of gifts as it was first: whatever its time, and locked where the story has not come to it. A build that wants it back registers it.</summary>
public sealed class GiftListPresenter : GiftListV2Presenter;

public sealed class GiftListWindow : GiftListV2Window, ITemplate
{
    public static new Node Build() => Build(new GiftListWindow());

    protected override bool Offers(GiftItemData gift) => true;

    protected override Node BuildItem() => GiftItemView.Build();
}

/// <summary>A gift that says which chapter opens it.</summary>
public sealed class GiftItemView : GiftItemV2View
{
    private GiftItemView()
    {
    }

    public static new Node Build()
    {
        var view = new GiftItemView();
        Node entry = view.BuildEntry();
        entry.Add(view);
        return entry;
    }

    public override void Init(GiftItemData data, GiftItemDetail detail)
    {
        base.Init(data, detail);
        if (!DiContainer.Get<IStoryManager>()!.IsStoryCompleted(data.RequiredStoryKey))
            Node.Add(new Node("LockScreen") { new LayoutElement { Ignored = true }, new Button(() => ChatGift.CanSendGift(data.RequiredStoryKey)), new StandingMark { Standing = Standing.Locked } });
    }
}
