namespace Solvira.Engine;

/// <summary>Stacks the children from top to bottom.</summary>
public sealed class VerticalGroup() : LineGroup(1);

/// <summary>Lines the children up from left to right.</summary>
public sealed class HorizontalGroup() : LineGroup(0);

/// <summary>Places the children one after the other. When room is short, the largest give way first.</summary>
public abstract class LineGroup(int axis) : Group
{
    private readonly List<Room> _rooms = [];
    private readonly List<float> _lengths = [];
    private float _smallest;

    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>On: the children share the whole room evenly, except that none gets less than it needs.</summary>
    public bool Expand { get; set => Set(ref field, value); }

    protected override Vector2 SizeOf(float width, bool smallest)
    {
        float along = Divide(axis == 0 ? width : float.PositiveInfinity, width);
        float across = 0;
        for (int i = 0; i < Items.Count; i++)
        {
            Room room = Items[i].WantedRoom(1 - axis, axis == 0 ? _lengths[i] : width);
            across = MathF.Max(across, smallest ? room.Smallest : room.Preferred);
        }

        if (smallest)
            along = _smallest;
        return axis == 0 ? new(along, across) : new(across, along);
    }

    protected override void PlaceItems(Vector2 room)
    {
        float at = Indent(room[axis] - Divide(room[axis], room.X));
        for (int i = 0; i < Items.Count; i++)
        {
            if (axis == 0)
                Give(Items[i], at, 0, _lengths[i], room.Y);
            else
                Give(Items[i], 0, at, room.X, _lengths[i]);
            at += _lengths[i] + Spacing;
        }
    }

    private float Gaps => Spacing * Math.Max(0, Items.Count - 1);

    /// <summary>Finds each item's length for a length of the whole line, and returns how much of it they take.</summary>
    private float Divide(float length, float width)
    {
        _rooms.Clear();
        _lengths.Clear();
        float wanted = _smallest = Gaps;
        float flexible = 0;
        for (int i = 0; i < Items.Count; i++)
        {
            Room room = Items[i].WantedRoom(axis, axis == 0 ? float.PositiveInfinity : width);
            _rooms.Add(room);
            _lengths.Add(room.Preferred);
            wanted += room.Preferred;
            _smallest += room.Smallest;
            flexible += room.Flexible;
        }

        if (float.IsInfinity(length) || Items.Count == 0)
            return wanted;
        if (Expand || wanted > length)
            return Level(length - Gaps);
        if (flexible == 0)
            return wanted;
        for (int i = 0; i < Items.Count; i++)
            _lengths[i] += (length - wanted) * _rooms[i].Flexible / flexible;
        return length;
    }

    /// <summary>Cuts all items down to one common length, as far as they can shrink, so that they fit into the room.</summary>
    private float Level(float room)
    {
        float low = 0;
        float high = room;
        for (int step = 0; step < 24; step++)
        {
            float middle = (low + high) / 2;
            float sum = 0;
            for (int i = 0; i < _rooms.Count; i++)
                sum += Cut(_rooms[i], middle);
            if (sum > room)
                high = middle;
            else
                low = middle;
        }

        float taken = Gaps;
        for (int i = 0; i < _rooms.Count; i++)
            taken += _lengths[i] = Cut(_rooms[i], low);
        return taken;
    }

    private float Cut(Room room, float length) => MathF.Max(room.Smallest, Expand ? length : MathF.Min(length, room.Preferred));
}
