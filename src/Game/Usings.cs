global using Tarnwick;
