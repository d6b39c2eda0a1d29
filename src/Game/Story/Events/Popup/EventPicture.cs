using Solvira.EventStoryStructs;

namespace Solvira.Home.Windows;

/// <summary>
/// A moment of an event: a place at its hour, and close by two or three people in the event's clothes and in the light of the
/// place. content/events.json tells who.
/// </summary>
public sealed class EventPicture : Component
{
    /// <summary>How large people are painted for scenes, and how near they stand here.</summary>
    private const float Height = 1500, Nearness = .74f;

    /// <summary>Shows one of the event's moments, another one each time.</summary>
    public async Task Show(EventStoryType type, int? moment = null)
    {
        EventStoryRow row = EventStoryRow.Of(type)!;
        string[] words = row.Pictures[moment ?? Random.Shared.Next(row.Pictures.Count)].Split(' ');
        string place = "Backgrounds/" + words[0];
        string[] people = [.. words[1..].Select(person => $"{person}_{row.Initial}")];
        Sprite?[] sprites = await Task.WhenAll([AddressablesUtil.LoadAsset<Sprite>(place, .6f), .. people.Select(static person => AddressablesUtil.LoadAsset<Sprite>(person))]);
        PlaceLight light = await PlaceLight.At(place);
        if (!IsAlive || sprites[0] == null)
            return;
        Node.Add(new Node("Place", Place.Fill(-40, -40, -40, -40)) { new Picture(sprites[0]) { Fit = PictureFit.Cover } });
        for (int i = 1; i < sprites.Length; i++)
        {
            if (sprites[i] is { } person)
                Node.Add(Stand(light.On(person), i - 1, people.Length));
        }
    }

    /// <summary>Those on the left turn to the others.</summary>
    private static Node Stand(Sprite person, int index, int count)
    {
        float scale = Height * Nearness / person.Size.Y;
        float x = (index + .5f - count / 2f) * 900 / count;
        return new("Person", new Place(new(.5f, 1), new(.5f, 1), new(.5f, 1), new(x, -10 - (index % 2) * 36), person.Size * scale))
        {
            new Picture(person) { FlipX = x < 0, TakesTouches = false },
        };
    }
}
