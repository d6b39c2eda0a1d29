namespace Solvira.Studio.People;

/// <summary>How a face is built. 0 or 1 is the neutral value of each number.</summary>
internal sealed record Face
{
    public float Width { get; init; } = 1;

    public float Length { get; init; } = 1;

    public float Cheek { get; init; }

    public float Jaw { get; init; }

    public float Chin { get; init; }

    public float Eye { get; init; } = 1;

    public float EyeTilt { get; init; }

    /// <summary>How far the eyes are apart.</summary>
    public float Apart { get; init; } = 1;

    public float Lash { get; init; }

    public float Lids { get; init; } = 1;

    public float Brow { get; init; } = 1;

    public float BrowArch { get; init; }

    public float BrowTilt { get; init; }

    /// <summary>Moves the brows up, away from the eyes.</summary>
    public float BrowLift { get; init; }

    public float Nose { get; init; } = 1;

    public float NoseLength { get; init; } = 1;

    public float Hook { get; init; }

    public float Lips { get; init; } = 1;

    public float Mouth { get; init; } = 1;

    /// <summary>0 is young, 1 has the lines of half a century.</summary>
    public float Age { get; init; }

    public float Blush { get; init; } = .5f;

    public float Freckles { get; init; }

    public float Stubble { get; init; }

    public float Beard { get; init; }

    public float Moustache { get; init; }
}

/// <summary>How a body differs from the mannequin for which all clothes are cut, in shares of its width.</summary>
internal sealed record Build
{
    public float Shoulders { get; init; } = 1;

    public float Chest { get; init; } = 1;

    public float Waist { get; init; } = 1;

    public float Hips { get; init; } = 1;

    public float Neck { get; init; } = 1;

    /// <summary>Moves the whole figure down.</summary>
    public float Height { get; init; }

    public float Head { get; init; } = 1.13f;

    /// <summary>Turns the head.</summary>
    public float Tilt { get; init; }

    public float Arm { get; init; } = 1;
}

/// <summary>What a feeling changes. Lengths are in pixels of the head, shares run from 0 to 1.</summary>
internal sealed record Mood
{
    public float BrowIn { get; init; }

    public float BrowMid { get; init; }

    public float BrowOut { get; init; }

    /// <summary>How wide the eyes are open.</summary>
    public float Eyes { get; init; } = 1;

    /// <summary>"open", "closed" or "joy".</summary>
    public string Lids { get; init; } = "open";

    public float LidIn { get; init; }

    public float LidOut { get; init; }

    public float LookX { get; init; }

    public float LookY { get; init; }

    public float Cheek { get; init; }

    public float Smile { get; init; }

    /// <summary>How far the mouth is open.</summary>
    public float Open { get; init; }

    public float Wide { get; init; } = 1;

    public bool Teeth { get; init; }

    /// <summary>Lifts one corner of the mouth.</summary>
    public float Skew { get; init; }

    public float Blush { get; init; }

    public float Bags { get; init; }

    public float Tilt { get; init; }

    public float Nod { get; init; }

    public float Shoulders { get; init; }

    /// <summary>The stance that the feeling asks for.</summary>
    public string Stance { get; init; } = "ease";
}

/// <summary>What the body does: a gesture for each arm as seen on the picture, and where the weight rests.</summary>
internal sealed record Stance
{
    public string Left { get; init; } = "hang";

    public string Right { get; init; } = "hang";

    /// <summary>Shifts the hips over one leg.</summary>
    public float Sway { get; init; } = 1;

    /// <summary>Tips the whole figure, in degrees.</summary>
    public float Lean { get; init; }

    public float Shoulders { get; init; }
}

/// <summary>What one arm does, written once for both sides: places on the body count outward from its middle.</summary>
internal sealed record Gesture
{
    public float[] Elbow { get; init; } = [232, 940];

    public float[] Wrist { get; init; } = [222, 1176];

    /// <summary>"head": the wrist is a place on the head. "picture": wrist and elbow are places on the picture.</summary>
    public string At { get; init; } = "body";

    /// <summary>"none", "flat", "open", "fist" or "relaxed".</summary>
    public string Hand { get; init; } = "none";

    /// <summary>Bends the hand at the wrist, outward when positive.</summary>
    public float Turn { get; init; }

    /// <summary>1 or -1: on which side of the hand the thumb lies.</summary>
    public int Thumb { get; init; } = 1;

    /// <summary>"behind" the body, "over" it, or in "front" of the face.</summary>
    public string Where { get; init; } = "over";

    public bool Pocket { get; init; }

    /// <summary>A thing in the hand, or nothing.</summary>
    public string Holds { get; init; } = "";

    /// <summary>A thing that the forearm holds to the body, or nothing.</summary>
    public string Hugs { get; init; } = "";

    /// <summary>What must be worn for it, and the gesture of those who don't wear it.</summary>
    public string Needs { get; init; } = "";

    public string Otherwise { get; init; } = "hang";

    /// <summary>Bound to its side of the clothes: the arms don't change places when the figure looks the other way.</summary>
    public bool Stays { get; init; }
}
