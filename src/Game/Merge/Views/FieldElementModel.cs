namespace Tavrel.Core.FieldElements;

/// <summary>What the view of an element knows about it.</summary>
public sealed class FieldElementModel : IModel
{
    private readonly IMessageBus _messageBus = DiContainer.Get<IMessageBus>()!;

    /// <summary>Whether it is the selected element of the board.</summary>
    public bool Selected
    {
        get;
        set
        {
            bool wasSelected = field;
            field = value;
            if (!value)
                ClicksCount = 0;
            else if (wasSelected)
                _messageBus.Fire(new SelectedSameElementMessage { Point = Point });
            else
                _messageBus.Fire(new SelectedElementMessage { Point = Point });
        }
    }

    public GridPoint Point { get; set; }

    /// <summary>How often it was tapped since it was selected, the first time included.</summary>
    public int ClicksCount { get; set; }

    public bool IsBusy { get; set; }

    public bool IsLocked { get; set; }

    public bool IsBubbled { get; set; }

    /// <summary>A neighbour's order asks for it.</summary>
    public bool IsInNpcOrder { get; set; }

    /// <summary>A quest of the story asks for it.</summary>
    public bool IsInQuestOrder { get; set; }

    public bool IsAvailable => !IsBusy && !IsLocked && !IsBubbled;
}
