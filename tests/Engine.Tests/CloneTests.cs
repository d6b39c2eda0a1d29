/*
 * Checks that a cloned node tree works on its own components, children and handlers. A template
 * row is cloned three times, one copy is tapped, and the texts and marks of all four rows show
 * which of them reacted.
 */
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public class CloneTests
{
    [Fact]
    public void A_copied_row_works_on_its_own_parts()
    {
        using var rig = new Rig();
        int clicks = 0;
        var list = new Node("List") { new VerticalGroup() };
        // The template stays in the list, switched off, and GetAll still finds it. It is therefore
        // the first of four rows below, and Row1 is the third.
        Node template = list.With(MakeRow(() => clicks++));
        rig.Stage.Root.Add(list);
        template.Active = false;
        for (int i = 0; i < 3; i++)
        {
            Node row = list.With(template.Clone());
            row.Name = "Row" + i;
            row.Active = true;
        }

        rig.Advance(.01);
        rig.Tap("Row1/Buy");
        rig.Advance(.3);
        // The outside handler counts in this test's own variable, which the copies share; a copied
        // counter would leave this one at 0.
        Assert.Equal(1, clicks);
        Assert.Equal(["0", "0", "1", "0"], list.GetAll<Row>().Select(row => row.Count.Text));
        Assert.Equal(["false", "false", "true", "false"], list.GetAll<Row>().Select(row => row.Marks[0].Active ? "true" : "false"));
        Assert.Equal(new Vector2(0, 100), rig.Find("Row0").WorldCorners[0] - rig.Find("Row1").WorldCorners[0]);
        Assert.Equal("M0 0 L5 5", rig.Find("Row2/Buy").Get<Shape>()!.Path);
    }

    private static Node MakeRow(Action bought)
    {
        var count = new Label("0");
        var mark = new Node("Mark") { Active = false };
        var button = new Button { RepeatEvery = 0 };
        var row = new Row(count) { Marks = [mark] };
        // One handler of the row itself, one that knows its neighbours, and one from outside.
        button.Clicked = row.CountUp;
        button.Clicked += () => mark.Active = true;
        button.Clicked += bought;
        return new Node("Row", Place.TopRow(0, 100)) { row, new Node("Count") { count }, mark, new Node("Buy") { button, new Shape("M0 0 L5 5") } };
    }

    private sealed class Row(Label count) : Component
    {
        private int _count;

        public Label Count => count;

        public List<Node> Marks { get; init; } = [];

        /// <summary>
        /// Uses the label that the constructor was given, so a clone has to hold its own copy, or a
        /// tap on Row1 would change the template's text.
        /// </summary>
        public void CountUp() => count.Text = (++_count).ToString();
    }
}
