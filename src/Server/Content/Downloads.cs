/*
 * Serves the content folder under /content as static files and, where the options hold a maker,
 * adds a route that has a bundle made by its name. Map registers the steps in the order in which
 * requests pass them, and Make answers the route, turning the maker's exceptions into status
 * codes.
 */
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Microsoft.Extensions.FileProviders;
using Solvira.Engine;

namespace Solvira.Server;

/// <summary>Delivers the catalogue and its bundles, and has bundles made that nobody asked for before.</summary>
internal static class Downloads
{
    private const string Path = "/content";

    public static void Map(WebApplication web, GameServerOptions options)
    {
        // Without a folder nothing is registered, not even the route for bundles.
        if (options.ContentFolder == null)
            return;
        web.Use(async (context, next) =>
        {
            // Only the catalogue waits for its writing, before the file handler below can read it;
            // other requests pass at once.
            if (context.Request.Path == $"{Path}/{Catalogue.FileName}")
                await options.CatalogueWritten;
            await next(context);
        });
        // As files, with ranges, so that a broken download goes on where it ended.
        web.UseStaticFiles(new StaticFileOptions
        {
            RequestPath = Path,
            FileProvider = new PhysicalFileProvider(System.IO.Path.GetFullPath(options.ContentFolder)),
            ServeUnknownFileTypes = true,
        });
        if (options.MakeBundle is { } make)
            web.MapGet(Path + "/bundles/{name}.json", context => Make(context, make));
    }

    private static async Task Make(HttpContext context, Func<string, Task<Bundle>> make)
    {
        string name = (string)context.GetRouteValue("name")!;
        try
        {
            Bundle bundle = await make(name);
            // Set after the bundle is made, so a failed making can still choose its status.
            context.Response.ContentType = "application/json";
            await context.Response.Body.WriteAsync(bundle.Write());
        }
        catch (KeyNotFoundException)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
        }
        catch (InvalidDataException mistake)
        {
            Log.Error($"[Server] The bundle {name} could not be made: {mistake.Message}");
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }
}
