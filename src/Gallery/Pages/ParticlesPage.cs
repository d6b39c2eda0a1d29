namespace Solvira.Gallery;

internal static class ParticlesPage
{
    public static Node Build() => new("Particles");
}
